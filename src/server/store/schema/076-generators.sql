-- Of a player's generators the oldest that has rewards left is running. Those that are used up stay, so that no purchase counts twice.
CREATE TABLE generator (
  id INTEGER PRIMARY KEY,
  device_id TEXT NOT NULL,
  purchase_id TEXT,
  pack INTEGER NOT NULL,
  reward_id INTEGER NOT NULL,
  rewards_left INTEGER NOT NULL,
  ready_at INTEGER NOT NULL,
  UNIQUE (device_id, purchase_id)
);

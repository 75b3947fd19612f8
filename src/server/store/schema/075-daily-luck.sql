-- The day of the sequence that a player gets next, and when the last was claimed, in days since 1970 on the Pacific coast.
CREATE TABLE daily_luck (
  device_id TEXT PRIMARY KEY,
  day INTEGER NOT NULL,
  claimed_on INTEGER NOT NULL
);

-- The account whose progress was copied when a device left it; null for a progress that exists once.
ALTER TABLE account ADD COLUMN copy_of INTEGER;

-- The crystals that a player has given away lately, each gift with the note under which their progress says that it has paid it.
CREATE TABLE given_crystals (
  player_id TEXT NOT NULL,
  note TEXT NOT NULL,
  at INTEGER NOT NULL,
  qty INTEGER NOT NULL,
  PRIMARY KEY (player_id, note)
);

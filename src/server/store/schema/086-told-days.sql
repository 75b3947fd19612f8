-- The day of play that the game has last been told; 0 before the first.
ALTER TABLE user ADD COLUMN told_day INTEGER NOT NULL DEFAULT 0;

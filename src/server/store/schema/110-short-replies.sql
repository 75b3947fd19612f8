-- Only what pays or counts keeps its reply, and in few words. The ids follow the age, so that the oldest are found without an index.
ALTER TABLE kept_reply RENAME TO former_reply;

CREATE TABLE kept_reply (
  id INTEGER PRIMARY KEY,
  player_id TEXT NOT NULL,
  command_key TEXT NOT NULL,
  command TEXT NOT NULL,
  at INTEGER NOT NULL,
  data TEXT,
  UNIQUE (player_id, command_key, command)
);

INSERT INTO kept_reply (player_id, command_key, command, at, data)
SELECT player_id, command_key, command, at, CASE WHEN length(data) <= 2000 THEN data END FROM former_reply ORDER BY at;

DROP TABLE former_reply;

-- The stamps of one player's messages all differ, since the game asks for those later than its latest.
CREATE TABLE inbox_message (
  id TEXT PRIMARY KEY,
  device_id TEXT NOT NULL,
  type INTEGER NOT NULL,
  status INTEGER NOT NULL,
  stamp INTEGER NOT NULL,
  sent_at INTEGER NOT NULL,
  content TEXT NOT NULL,
  -- The player who caused it, by which their rate is counted.
  sender_id TEXT,
  UNIQUE (device_id, stamp)
);

CREATE INDEX inbox_message_by_sender ON inbox_message (sender_id, sent_at);

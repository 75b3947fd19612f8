-- What a command with a key was answered, so that its repetition does no work.
CREATE TABLE kept_reply (
  command_key TEXT NOT NULL,
  command TEXT NOT NULL,
  device_id TEXT NOT NULL,
  at INTEGER NOT NULL,
  data TEXT,
  PRIMARY KEY (command_key, command, device_id)
);

CREATE INDEX kept_reply_by_age ON kept_reply (at);

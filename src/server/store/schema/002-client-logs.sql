CREATE TABLE client_log (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  device_id TEXT NOT NULL,
  at INTEGER NOT NULL,
  lines TEXT NOT NULL
);

CREATE INDEX client_log_by_device ON client_log (device_id, id);

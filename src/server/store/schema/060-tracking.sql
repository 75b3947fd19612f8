CREATE TABLE tracking_event (
    id INTEGER PRIMARY KEY,
    device_id TEXT NOT NULL,
    guid TEXT NOT NULL,
    type INTEGER NOT NULL,
    received_at INTEGER NOT NULL,
    body TEXT NOT NULL,
    UNIQUE (device_id, guid)
);

CREATE TABLE tracking_device (
    device_id TEXT PRIMARY KEY,
    description TEXT NOT NULL
);

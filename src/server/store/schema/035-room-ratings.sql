CREATE TABLE room_rating (
    device_id TEXT NOT NULL,
    room_id INTEGER NOT NULL,
    rating INTEGER NOT NULL,
    PRIMARY KEY (device_id, room_id)
);

-- What others know a player by. A device id lets its holder in, so it is never shown.
CREATE TABLE public_id (
  device_id TEXT PRIMARY KEY,
  public_id TEXT NOT NULL UNIQUE
);

-- One row: the latest moment that the server has seen, and how far the machine's clock has fallen behind it.
CREATE TABLE world_clock (
  latest INTEGER NOT NULL,
  lead INTEGER NOT NULL
);

INSERT INTO world_clock VALUES (0, 0);

-- One row: by this a game tells the server from others that it has played on.
CREATE TABLE server_id (
  id TEXT NOT NULL
);

INSERT INTO server_id VALUES (lower(hex(randomblob(16))));

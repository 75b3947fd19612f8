-- The texts that testers have written: where each belongs, and whether the game still uses it.
CREATE TABLE text_key (
    key TEXT PRIMARY KEY,
    category TEXT NOT NULL,
    is_used INTEGER NOT NULL
);

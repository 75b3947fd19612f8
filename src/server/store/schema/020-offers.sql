-- How far a player has come with one kind of offers: the size of the pairs that are shown next.
CREATE TABLE offer_step (
  account_id INTEGER NOT NULL,
  type INTEGER NOT NULL,
  combo_type INTEGER NOT NULL,
  PRIMARY KEY (account_id, type)
);

-- To whom the reward for a sign-in was given, and for which outside account.
CREATE TABLE sign_in_reward (
  player_id TEXT NOT NULL,
  external_id TEXT NOT NULL,
  PRIMARY KEY (player_id, external_id)
);

CREATE INDEX sign_in_reward_by_account ON sign_in_reward (external_id);

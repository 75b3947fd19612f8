-- No game has an id or a token as long as that, and all those of an account's devices are read together.
UPDATE user SET push_token = NULL WHERE length(push_token) > 4096;
UPDATE user SET advertising_id = NULL WHERE length(advertising_id) > 4096;
UPDATE user SET facebook_id = NULL WHERE length(facebook_id) > 4096;
UPDATE user SET apple_id = NULL WHERE length(apple_id) > 4096;

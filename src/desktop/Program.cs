using Velmora.Desktop;

// Play with saves and settings of your own: --data out/trial
// Or look at one scene without the game around it: --scene Scenes/Tests/Level
return WindowedGame.play(valueOf("--data"), valueOf("--scene")) ? 0 : 1;

string? valueOf(string option) => Array.IndexOf(args, option) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;

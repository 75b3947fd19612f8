using Velmora.Game.Account.Progress;
using Velmora.Host;
using Velmora.Server;

// Serves several games on this machine or, behind something that encrypts, games on other ones.
//   dotnet run --project src/host -- [data folder] [address]
// Lines typed into its console are messages to every connected game, such as: maintenance {"data":{"isActive":true,"message":"Back soon"}}
var dataFolder = args.ElementAtOrDefault(0) ?? Path.Combine(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "velmora-server");
var address = args.ElementAtOrDefault(1) ?? "http://127.0.0.1:5180";

var keys = InstallationKeys.load(dataFolder, new InstallationKeys
{
    signSalt = Environment.GetEnvironmentVariable("VELMORA_SIGN_SALT") ?? "",
});
using var server = new GameServer(new ServerOptions
{
    dataFolder = dataFolder,
    contentFolder = ContentFolder.find(),
    signSalt = keys.signSalt,
});
await using var host = await HostedServer.start(server, address);
Console.WriteLine($"The server listens on {host.address} and keeps its data in {dataFolder}. An empty line ends it.");
while (Console.ReadLine() is { Length: > 0 } line)
    PushLine.send(server, line);
return 0;

using System.CommandLine;
using System.CommandLine.Parsing;
using System.Net;
using System.Net.Sockets;

namespace Hexbond.LocalServer;

/// <summary>The command-line options of the server when it runs by itself.</summary>
internal sealed class ServerCommand : RootCommand
{
    private static readonly ServerOptions Defaults = new();

    private readonly Option<IPAddress> _address = new("--address")
    {
        Description = "Where to listen; 0.0.0.0 lets other machines in",
        DefaultValueFactory = _ => Defaults.Address,
        CustomParser = ParseAddress,
    };

    private readonly Option<string> _folder = new("--folder")
    {
        Description = "Where the users are kept",
        DefaultValueFactory = _ => Defaults.Folder,
    };

    private readonly Option<ushort> _roomPort = Number("--room-port", "0 for any free port", Defaults.RoomPort);
    private readonly Option<ushort> _webPort = Number("--web-port", "0 for any free port", Defaults.WebPort);

    private readonly Option<ushort> _botDelay =
        Number("--bot-delay", "Seconds until a waiting player gets a bot; 0 for never", Defaults.BotDelay.TotalSeconds);

    public ServerCommand()
        : base("Runs Hexbond's server by itself, so that players on one network can meet.")
    {
        foreach (var option in new Option[] { _address, _roomPort, _webPort, _folder, _botDelay })
            Add(option);
        _folder.Validators.Add(result =>
        {
            if (result.GetValueOrDefault<string>() == "")
                result.AddError("--folder names no folder.");
        });
    }

    public ServerOptions Read(ParseResult result) => new()
    {
        Address = result.GetRequiredValue(_address),
        RoomPort = result.GetValue(_roomPort),
        WebPort = result.GetValue(_webPort),
        Folder = result.GetRequiredValue(_folder),
        BotDelay = TimeSpan.FromSeconds(result.GetValue(_botDelay)),
    };

    private static Option<ushort> Number(string name, string description, double byDefault) =>
        new(name) { Description = description, DefaultValueFactory = _ => (ushort)byDefault };

    private static IPAddress? ParseAddress(ArgumentResult result)
    {
        var text = result.Tokens[0].Value;
        if (IPAddress.TryParse(text, out var address) && address.AddressFamily == AddressFamily.InterNetwork)
            return address;
        result.AddError($"'{text}' is no IPv4 address.");
        return null;
    }
}

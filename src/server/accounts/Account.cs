using Velmora.Server.Store;

namespace Velmora.Server.Accounts;

/// <summary>One progress and what it is linked with.</summary>
public sealed class Account(Row row)
{
    public int id { get; } = row.number("id");

    /// <summary>The progress as JSON text, or null.</summary>
    public string? progress { get; } = row.text("progress");

    /// <summary>Changes with each accepted upload; 0 before the first.</summary>
    public int stamp { get; } = row.number("stamp");

    public string? lastDevice { get; } = row.text("last_device");

    public string facebookId { get; } = row.text("facebook_id") ?? "";

    public string appleId { get; } = row.text("apple_id") ?? "";

    public bool isTester { get; } = row.flag("is_tester");

    public bool rtba { get; } = row.flag("rtba");
}

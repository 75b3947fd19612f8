namespace Velmora.Server.Accounts;

/// <summary>The services whose accounts can be linked with a progress; the values name their columns.</summary>
public enum LinkProvider
{
    facebook,
    apple,
}

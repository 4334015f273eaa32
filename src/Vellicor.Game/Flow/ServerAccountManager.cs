namespace Vellicor.Game;

[NotYet]
public sealed class ServerAccountManager : SingletonMono_Destroyable<ServerAccountManager>
{
    /// <summary>When the account that is played was made; empty when it isn't known.</summary>
    public string createTimeForDefaultAccount = "";
}

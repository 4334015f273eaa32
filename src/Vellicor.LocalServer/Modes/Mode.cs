namespace Vellicor.LocalServer;

/// <summary>Whether a request is answered only to a player with an account.</summary>
enum Asker { Anyone, Player }

/// <summary>One thing that the game can ask for, and who answers it.</summary>
sealed record Mode(eServerAPIType ApiType, Asker Asker, Func<RequestContext, string> Answer);

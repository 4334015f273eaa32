namespace Vellicor.LocalServer;

/// <summary>Who may send a request: only a player with an account, or also a game that has none yet.</summary>
enum Sender { Anyone, Player }

/// <summary>A kind of request that the server can answer.</summary>
/// <param name="ApiType">The number by which the game names this kind of request.</param>
/// <param name="Answer">Handles the request and returns the text of the answer.</param>
sealed record RequestKind(eServerAPIType ApiType, Sender Sender, Func<RequestContext, string> Answer);

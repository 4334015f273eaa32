namespace Vellicor.LocalServer;

/// <summary>Who may send a request: only a player with an account, or also a game that has none yet.</summary>
enum Sender { Anyone, Player }

/// <summary>A kind of request that the server can answer.</summary>
/// <param name="ApiType">The number by which the game names the mode.</param>
/// <param name="Answer">Handles the request and returns the text of the answer.</param>
sealed record Mode(eServerAPIType ApiType, Sender Sender, Func<RequestContext, string> Answer);

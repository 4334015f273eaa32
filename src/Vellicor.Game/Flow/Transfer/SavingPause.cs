namespace Vellicor.Game;

/// <summary>
/// Keeps the game from being saved while the server moves or deletes the account. A save during that time could reach the wrong account.
/// </summary>
static class SavingPause
{
    // The game is only saved while the player's data counts as loaded. Both methods of this class change that.
    public static void BeginUntilRestart() => DataManager.Instance.userData.loadingState = eLoadingDataResult.Loading;

    public static void EndAfterFailure() => DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
}

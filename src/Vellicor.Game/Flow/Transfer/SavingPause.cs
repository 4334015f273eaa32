namespace Vellicor.Game;

/// <summary>
/// Keeps the game from being saved while the server moves or deletes the account. A save during that time could reach the wrong account.
/// </summary>
static class SavingPause
{
    // Both methods change whether the player's data counts as loaded, because the game is only saved while it does.
    public static void BeginUntilRestart() => DataManager.Instance.userData.loadingState = eLoadingDataResult.Loading;

    public static void EndAfterFailure() => DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
}

namespace Vellicor.Game;

/// <summary>
/// Keeps the game from being saved while the server moves or deletes the account. A save during that time could reach the wrong account.
/// </summary>
static class SavingPause
{
    // Prevents all saves, because the game only saves a record whose state is Done.
    public static void BeginUntilRestart() => DataManager.Instance.userData.loadingState = eLoadingDataResult.Loading;

    public static void EndAfterFailure() => DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
}

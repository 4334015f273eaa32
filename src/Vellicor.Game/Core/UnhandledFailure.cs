using System.Diagnostics;

namespace Vellicor.Game;

/// <summary>
/// The net below everything. An error that nobody expected is logged once for each place, the game is saved, and the player is told; the
/// game goes on without the part that failed.
/// </summary>
public static class UnhandledFailure
{
    const float MessageTime = 5f;

    sealed class ReportedPlaces
    {
        public readonly HashSet<string> places = [];
    }

    public static void Handle(Exception failure)
    {
        if (!World.Current.GetSharedState<ReportedPlaces>().places.Add($"{failure.GetType()} {failure.StackTrace?.Split('\n')[0]}"))
            return;
        Log.Error($"An unexpected error; the game goes on without what failed. {failure}");
        try
        {
            Report(failure);
            Tell();
        }
        catch (Exception another)
        {
            Log.Error($"The player couldn't be told: {another.Message}");
        }
    }

    /// <summary>
    /// The server hears of it where something wasn't there. Only of the place in the code: a message may hold a name, and files lie in
    /// somebody's folder.
    /// </summary>
    static void Report(Exception failure)
    {
        string what = failure.GetType().Name;
        if (GameManager.inited && what.Contains("Null", StringComparison.Ordinal))
            WWWManager.Instance.CallServerAPI(WWWManager.Instance, eServerAPIType.RequestSendError,
                new RequestSendErrorClass { errorMsg = $"{what}<br>{new StackTrace(failure, fNeedFileInfo: false)}" }.ToJson());
    }

    static void Tell()
    {
        if (GameManager.inited)
        {
            DataManager.Instance.SaveNow();
            Toast.Instance.Show(eToastType.NormalMessage, Locale.Text("예상하지 못한 오류가 발생했습니다. 게임을 저장했습니다."), userNo: 0, MessageTime);
        }
        else
            StartManager.Instance.ShowFailure("예상하지 못한 오류가 발생했습니다.\r\n게임을 다시 시작해주세요.", GameManager.Instance.Quit);
    }
}

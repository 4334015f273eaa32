using System.Diagnostics;

namespace Vellicor.Game;

/// <summary>
/// Handles exceptions that nothing else has caught: logs the exception, saves the game, and tells the player. Further exceptions at the same place in the
/// code are ignored. The game goes on without the part that has failed.
/// </summary>
public static class UnhandledFailure
{
    /// <summary>Seconds for which the player sees the message.</summary>
    const float MessageTime = 5f;

    sealed class ReportedPlaces
    {
        public readonly HashSet<string> places = [];
    }

    public static void Handle(Exception failure)
    {
        string place = $"{failure.GetType()} {failure.StackTrace?.Split('\n')[0]}";
        bool isNew = World.Current.GetSharedState<ReportedPlaces>().places.Add(place);
        if (!isNew)
            return;

        Log.Error($"An unexpected error; the game goes on without what failed. {failure}");
        try
        {
            ReportIfAboutNull(failure);
            TellPlayer();
        }
        catch (Exception secondFailure)
        {
            Log.Error($"The player couldn't be told: {secondFailure.Message}");
        }
    }

    /// <summary>
    /// Reports an exception to the server if it is a null reference. Only the type and the place in the code are sent, because the message and the file paths
    /// could contain the player's name.
    /// </summary>
    static void ReportIfAboutNull(Exception failure)
    {
        string type = failure.GetType().Name;
        bool isAboutNull = type.Contains("Null", StringComparison.Ordinal);
        if (!GameManager.HasGameBegun || !isAboutNull)
            return;

        var report = new RequestSendErrorClass { errorMsg = $"{type}<br>{new StackTrace(failure, fNeedFileInfo: false)}" };
        iWWWResult listenerIgnoringAnswers = WWWManager.Instance;
        WWWManager.Instance.CallServerAPI(listenerIgnoringAnswers, eServerAPIType.RequestSendError, report.ToJson());
    }

    static void TellPlayer()
    {
        if (GameManager.HasGameBegun)
        {
            DataManager.Instance.SaveNow();
            Toast.Instance.Show(eToastType.NormalMessage, Locale.Text("예상하지 못한 오류가 발생했습니다. 게임을 저장했습니다."), userNo: 0, MessageTime);
        }
        else
        {
            StartManager.Instance.ShowFailure("예상하지 못한 오류가 발생했습니다.\r\n게임을 다시 시작해주세요.", GameManager.Instance.Quit);
        }
    }
}

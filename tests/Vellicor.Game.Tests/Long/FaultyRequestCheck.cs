namespace Vellicor.Game.Tests;

/// <summary>Makes the game send a request that is answered wrongly, and then the same request with a correct answer. Describes everything that goes wrong.</summary>
sealed class FaultyRequestCheck(Headless game, RequestTrigger trigger, eAnswerFault fault)
{
    /// <summary>
    /// Seconds until the game has given up a request that is never answered. The report of a victory is sent a second time before that.
    /// </summary>
    const float MaxWaitingTime = 62f;

    /// <summary>Parts of the messages that tell the player of a failure, or that an action has succeeded after all.</summary>
    static readonly string[] messageParts =
        ["에러", "다시 시도", "인터넷 연결", "못했", "없습니다", "없는", "전송됩니다", "다시 보냅니다", "한 번만", "완료했습니다"];

    readonly FaultyServer server = new(game.World.GetService<IWeb>());
    readonly GameFeature? feature = trigger.FeatureName.Length > 0 ? GameFeature.Get(trigger.FeatureName) : null;
    string problems = "";

    static WindowManager Windows => WindowManager.Instance;
    static bool IsOnLadder => GameManager.Instance.GetCurrentGameType() == eGameType.Stage;

    static IEnumerable<string> VisibleTexts => World.Current.Root.GetVisibleTexts();

    /// <returns>A description of all problems. Empty if there are none.</returns>
    public string Run()
    {
        GoHome(game);
        GameFeature.RefillSupplies();
        DataManager.Instance.SaveNow();
        game.Step(0.5f);
        string totalBefore = feature?.GetTotal(game) ?? "";
        HideMessages();

        IWeb normalServer = game.World.GetService<IWeb>();
        game.World.SetService<IWeb>(server);
        SendWithFault();
        SendAgain();
        CompareTotal(totalBefore);
        game.World.SetService(normalServer);
        return problems;
    }

    /// <summary>Leaves the current battle and closes all windows.</summary>
    public static void GoHome(Headless game)
    {
        const int maxAttempts = 6;
        for (int i = 0; i < maxAttempts && !IsOnLadder; i++)
        {
            // The game may ask whether to report a victory again. The battle only ends when the server has answered.
            if (ShownWindow == eWindowType.SimpleConfirm)
                Windows.OnClick_Confirm();
            CloseWindows();
            game.Step(3f);
            if (!IsOnLadder && !GameManager.Instance.IsBattleOver())
                GameManager.Instance.GiveUp();
            game.Step(7f);
        }
        CloseWindows();
        OpenTab(eMainMenu.Hero);
        game.Step(0.5f);
    }

    /// <summary>Hides messages of earlier requests.</summary>
    void HideMessages()
    {
        for (int i = 0; i < 5 && VisibleTexts.Any(IsMessageAboutResult); i++)
        {
            Toast.Instance.Hide(hideAll: true);
            game.Step(0.5f);
        }
    }

    /// <summary>Sends the request, which is answered wrongly. The game must tell the player, and mustn't stay locked.</summary>
    void SendWithFault()
    {
        HashSet<string> textsBefore = [.. VisibleTexts];
        HashSet<string> newTexts = [.. textsBefore];
        server.SetFault(trigger.ApiType, fault);
        // The game may have sent the same request by itself just before. It doesn't send it again until that one is answered.
        game.Step(0.1f);
        if (!TrySendRequest())
            problems += "It wasn't asked. ";
        if (fault == eAnswerFault.Late)
            DeliverOnOtherScreen();

        float waitingTime = fault == eAnswerFault.Never ? MaxWaitingTime : 2f;
        for (float elapsed = 0f; elapsed < waitingTime; elapsed += 0.5f)
        {
            game.Step(0.5f);
            newTexts.UnionWith(VisibleTexts);
        }
        newTexts.ExceptWith(textsBefore);

        if (LoadingManager.Instance.Object.ActiveSelf)
            problems += "The screen is locked. ";
        KitButton? lockedButton = World.Current.Root.GetComponentsInChildren<KitButton>().FirstOrDefault(button => button.IsLocked && button.Object.IsActive);
        if (lockedButton is not null)
            problems += $"{lockedButton.Caption?.Text ?? lockedButton.BackgroundName} is locked. ";
        bool isFailureNoticed = fault is not (eAnswerFault.Late or eAnswerFault.WrongTypes or eAnswerFault.EmptyRecord);
        if (trigger.ShowsResult && isFailureNoticed && !newTexts.Any(IsMessageAboutResult))
            problems += "Nobody is told, or messageParts lacks the message. ";
    }

    /// <summary>Delivers the late answer when the player has opened another screen.</summary>
    void DeliverOnOtherScreen()
    {
        game.Step(1f);
        CloseWindows();
        if (IsOnLadder)
            OpenTab(eMainMenu.Quest);
        game.Step(4f);
        server.DeliverLateAnswers();
    }

    /// <summary>Sends the request again. Now the server answers correctly.</summary>
    void SendAgain()
    {
        server.SetFault(trigger.ApiType, fault: null);
        // The game may have repeated the request by itself. That answer is still missing.
        server.DeliverLateAnswers();
        GoHome(game);
        // The store sells nothing until it is clear whether the last payment has succeeded.
        game.StepUntil(() => IAPManager.Instance.Service.OpenReceipts.Count == 0, MaxWaitingTime);
        bool isSent = TrySendRequest();
        // After all other faults, the server has already done what it was asked for. Then there may be no reason for a second request.
        if (!isSent && trigger.ShowsResult && fault == eAnswerFault.Refused)
            problems += "There is no next try. ";
        game.Step(1.5f);
        if (LoadingManager.Instance.Object.ActiveSelf)
            problems += "The screen is locked at the next try. ";
        GoHome(game);
    }

    /// <summary>Checks that everything was paid and given once. The game may need up to forty seconds to get what was paid but never confirmed.</summary>
    void CompareTotal(string totalBefore)
    {
        if (feature is null)
            return;
        for (int i = 0; i < 10 && feature.GetTotal(game) != totalBefore; i++)
            game.Step(4f);
        string totalAfter = feature.GetTotal(game);
        if (totalAfter != totalBefore)
            problems += $"{totalBefore}, then {totalAfter}. ";
    }

    /// <returns>Whether the request has reached the server within four seconds.</returns>
    bool TrySendRequest()
    {
        trigger.Trigger(game);
        for (int i = 0; i < 40 && server.RequestCount == 0; i++)
            game.Step(0.1f);
        return server.RequestCount > 0;
    }

    static bool IsMessageAboutResult(string text) => messageParts.Any(part => text.Contains(part, StringComparison.Ordinal));
}

namespace Vellicor.Game;

/// <summary>The window that reinforces an item again and again, up to a level that the player sets. A log shows every attempt.</summary>
public sealed partial class RepeatedReinforcing : Component, iShow<ItemInfo, bool>, iGoBack, iClosed, iWindowListener
{
    ItemUpgradePreview preview = null!;    // assigned by Build
    MaterialCell[] materialCells = null!;

    /// <summary>Shown in place of <see cref="normalContent"/> while the item has its highest level.</summary>
    LimitNote limitNote = null!;

    SceneObject normalContent = null!;
    Stepper goalLevelStepper = null!;
    KitButton startButton = null!;
    ReinforceLog log = null!;

    /// <summary>The item or the socket jewel that is reinforced.</summary>
    ItemInfo reinforcedItem = null!;    // assigned by Show

    /// <summary>The reinforced item, or the item that has the reinforced jewel in its socket.</summary>
    ItemInfo itemOrSocketOwner = null!;

    int MaxLevel => Reinforcing.GetMaxLevelWithinPlayersLimit(reinforcedItem);

    [Window(eWindowType.RepeatedReinforcing, PausesBattle = true)]
    public static SceneObject Build() => Kit.Window<RepeatedReinforcing>("아이템 연속 강화", (window, body) => window.Build(body), WindowSize.Tall);

    void Build(Body body)
    {
        preview = ItemUpgradePreview.BuildWithMainStat(body);
        Rect contentOrLimitNoteBox = body.ReserveBox(272f);
        limitNote = LimitNote.Build(body.Object, contentOrLimitNoteBox, this);
        normalContent = Kit.Container(body.Object, "normal", contentOrLimitNoteBox);
        BuildNormalContent(contentOrLimitNoteBox.Width);
        log = ReinforceLog.Build(body, 260f);
        startButton = body.MainButton("연속 강화 시작", StartOrStopAttempts);
        startButton.MarkWhile(() => !IsRunning && UpgradePath.HasMaterialsToStart(reinforcedItem));
    }

    /// <summary>Builds the materials, the goal that the player sets, and an explanation.</summary>
    void BuildNormalContent(float width)
    {
        const float goalTop = 92f, explanationTop = 172f, explanationHeight = 104f;
        const string explanation = "위에서 정한 강화 레벨까지 계속 강화를 시도합니다.\r\n시작 시 필요 재료가 자동 소모되고, 더 이상 재료가 없을 경우 연속 강화가 중단됩니다.(축복의 보석은 사용되지 않습니다.)";

        materialCells = MaterialCell.BuildForReinforcing(normalContent, this);

        goalLevelStepper = Kit.Stepper(normalContent, new Rect(0f, goalTop, width, 0f), "최대 강화 레벨", level => $"+{level}", UpdateWindow);

        var explanationBox = new Rect(0f, explanationTop, width, explanationHeight);
        Kit.TranslatedLabel(normalContent, explanationBox, explanation, Theme.Hint with { Size = 17f }, TextAlign.Centre, TextFit.Wrap);
    }

    /// <param name="item">The item that the player has opened.</param>
    /// <param name="reinforceSocketJewel">Whether to reinforce the jewel in the item's socket instead of the item.</param>
    public void Show(ItemInfo item, bool reinforceSocketJewel)
    {
        itemOrSocketOwner = item;
        reinforcedItem = reinforceSocketJewel ? item.socketItem! : item;
        goalLevelStepper.SetValueAndLimits(GetProposedGoal(), min: 0, max: MaxLevel);

        log.Clear();
        ResetAttempts();
        if (reinforcedItem.IsMaxReinforceLevel())
            log.AddLine(Locale.Text("최대 강화 레벨 도달"));
        else if (!Reinforcing.HasEnoughMaterials(reinforcedItem))
            log.AddLine(Locale.Text("연속 강화 불가능(재료 부족)"));
    }

    /// <summary>
    /// The reinforce level at which the repeated reinforcing stops if the player doesn't change it. This is the level that the game recommends for the item, or
    /// the highest possible one if it recommends none.
    /// </summary>
    int GetProposedGoal()
    {
        if (!UpgradePath.IsReinforcingRecommended(reinforcedItem))
            return MaxLevel;

        ItemInfo itemAtRecommendedLevel = UpgradePath.CopyAtRecommendedLevel(reinforcedItem);
        return itemAtRecommendedLevel.reinforceLevel;
    }

    public void StartOrStopAttempts()
    {
        SoundManager.PlayButtonClick();
        if (IsRunning)
            StopAttempts();
        else if (Reinforcing.RequireMaterials(reinforcedItem))
            attemptsRoutine = StartRoutine(coRepeatAttempts());
    }

    /// <summary>Called by the back key. While attempts are running, the key stops them instead of closing the window.</summary>
    public bool TryGoBack() => BackKeyAttribute.CloseIfOpen(IsRunning, StopAttempts);

    /// <summary>If the window closes after an attempt is decided but before the log shows its outcome, a toast tells the player.</summary>
    public void OnClosed()
    {
        if (currentAttempt is { IsDecided: true })
            Toast.Show(ReinforceAttempt.GetOutcomeText(currentAttempt.HasSucceeded));
    }

    /// <summary>Called when the player comes back from the shop, from his mails, or from the window that raises the limit for reinforce levels.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.ReinforceLimit)
            goalLevelStepper.SetValueAndLimits(MaxLevel, min: 0, max: MaxLevel);
        UpdateWindow();
    }

    /// <summary>Shows the item, its materials and the goal, and enables the controls that work now.</summary>
    void UpdateWindow()
    {
        bool canReinforce = Reinforcing.CanBeReinforced(reinforcedItem);
        UpdateGoal();
        preview.Show(reinforcedItem);
        foreach (MaterialCell materialCell in materialCells)
            materialCell.CanBuy = !IsRunning;
        MaterialCell.Show(materialCells, reinforcedItem);
        limitNote.Show(canReinforce ? null : reinforcedItem);
        normalContent.SetActive(canReinforce);
        UpdateStartButton(canReinforce);
    }

    /// <summary>Keeps the goal above the item's present level. While attempts are running, the goal is locked instead, so that it stays as it is.</summary>
    void UpdateGoal()
    {
        if (!IsRunning)
        {
            int nextLevel = Math.Min(reinforcedItem.reinforceLevel + 1, MaxLevel);
            goalLevelStepper.SetValueAndLimits(goalLevelStepper.Value, min: nextLevel, max: MaxLevel);
        }
        goalLevelStepper.IsLocked = IsRunning;
    }

    /// <summary>Updates the button that starts the attempts. While they are running, the same button stops them.</summary>
    void UpdateStartButton(bool hasHigherLevel)
    {
        bool hasMaterials = Reinforcing.HasEnoughMaterials(reinforcedItem);
        bool areOnlyMaterialsMissing = hasHigherLevel && !hasMaterials;
        startButton.IsEnabled = IsRunning || hasHigherLevel && hasMaterials;
        startButton.IsClickableWhenDisabled = areOnlyMaterialsMissing; // a click then says that materials are missing
        startButton.Caption!.Text = Locale.Text(IsRunning ? "연속 강화 취소" : "연속 강화 시작");
    }
}

using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>Reinforces an item again and again up to a level that the player sets, and writes down each attempt.</summary>
public sealed partial class ContinuityReinforce : Component, iShow<ItemInfo, bool>, iGoBack, iClosed, iMessageBox
{
    ItemUpgradePreview step = null!;    // bound by Build
    MaterialCell[] materials = null!;
    LimitNote limit = null!;
    SceneObject normalContent = null!;
    Stepper goal = null!;
    KitButton button = null!;
    ReinforceLog log = null!;

    /// <summary>What is reinforced, and what the player looks at: the same, or the item that carries it in its socket.</summary>
    ItemInfo item = null!, host = null!;    // bound by Show

    [Window(Kind.ContinuityReinforce, Pauses = true)]
    public static SceneObject Build() => Kit.Window<ContinuityReinforce>("아이템 연속 강화", (window, body) =>
    {
        const float targetTop = 92f, infoTop = 172f;
        window.step = ItemUpgradePreview.Build(body);
        Rect box = body.TakeHeight(272f);
        window.limit = LimitNote.Build(body.Object, box, window);
        SceneObject content = window.normalContent = Kit.Container(body.Object, "normal", box);
        window.materials = [.. Enumerable.Range(0, 3).Select(i => MaterialCell.Build(content, i * 200f, 0f, window))];
        window.goal = Kit.Stepper(content, new Rect(0f, targetTop, box.Width, 0f), "최대 강화 레벨", level => $"+{level}", window.UpdateCount);
        Kit.TranslatedLabel(content, new Rect(0f, infoTop, box.Width, 104f), "위에서 정한 강화 레벨까지 계속 강화를 시도합니다.\r\n시작 시 필요 재료가 자동 소모되고, 더 이상 재료가 없을 경우 연속 강화가 중단됩니다.(축복의 보석은 사용되지 않습니다.)",
            Theme.Hint with { Size = 17f }, TextAlign.Centre, TextFit.Wrap);
        window.log = ReinforceLog.Build(body, 260f);
        body.MainButton("연속 강화 시작", window.OnClick_Button, button =>
            (window.button = button).MarkWhile(() => !window.IsRunning && UpgradePath.HasMaterialsToStart(window.item)));
    }, WindowSize.Tall);

    /// <param name="reinforceSocket">The jewel in the item's socket is reinforced.</param>
    public void Show(ItemInfo item, bool reinforceSocket)
    {
        (this.item, host) = (reinforceSocket ? item.GetSocketItem()! : item, item);
        goal.SetWithoutNotifying(UpgradePath.IsReinforcingNext(this.item) ? UpgradePath.GetAtNextGoal(this.item).reinforceLevel : Cap, min: 0, Cap);
        log.Clear();
        SetIdle();
        if (this.item.IsMaxReinforceLevel())
            log.Add(Locale.Text("최대 강화 레벨 도달"));
        else if (!Reinforcing.IsEnoughMaterial(this.item))
            log.Add(Locale.Text("연속 강화 불가능(재료 부족)"));
    }

    public void OnClick_Button()
    {
        SoundManager.PlayButtonClick();
        if (!IsRunning && !Reinforcing.IsEnoughMaterial(item))
            Toast.Show(eToastMessage.NotEnoughMaterial);
        else if (!IsRunning)
            running = StartRoutine(coDoReinforce());
        else
            Stop();
    }

    /// <summary>The back key stops the run first, as the button does.</summary>
    public bool TryGoBack() => BackKeyAttribute.Close(IsRunning, Stop);

    /// <summary>What was paid for is told elsewhere when it can't be told here any more.</summary>
    public void OnClosed()
    {
        if (attempt?.Succeeded is { } succeeded)
            Toast.Show(ReinforceAttempt.GetOutcomeText(succeeded));
    }

    /// <summary>Back from the shop, or from raising the limit.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == Kind.UpgradeLimitReinforceLevel)
            goal.SetWithoutNotifying(Cap, min: 0, Cap);
        UpdateCount();
    }

    int Cap => item.GetReinforceMaxLevelForUpgrade(applyLimitLevel: true);

    /// <summary>Shows item, materials and target, and which buttons work.</summary>
    void UpdateCount()
    {
        bool isRunning = IsRunning, canReinforce = Reinforcing.CanBeReinforced(item);
        if (!isRunning)
            goal.SetWithoutNotifying(goal.Value, Math.Min(item.reinforceLevel + 1, Cap), Cap);
        goal.IsLocked = isRunning;
        step.Show(item);
        foreach (MaterialCell material in materials)
            material.CanBuy = !isRunning;
        MaterialCell.Show(materials, item);
        limit.Show(canReinforce ? null : item);
        normalContent.SetActive(canReinforce);
        button.Button.IsClickableWhenDisabled = canReinforce;
        button.IsEnabled = isRunning || canReinforce && Reinforcing.IsEnoughMaterial(item);
        button.Caption!.Text = Locale.Text(isRunning ? "연속 강화 취소" : "연속 강화 시작");
    }
}

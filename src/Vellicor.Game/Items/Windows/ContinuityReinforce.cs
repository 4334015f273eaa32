using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>Reinforces an item again and again up to a level that the player sets, and writes down each attempt.</summary>
public sealed partial class ContinuityReinforce : Component, iShow<ItemInfo, bool>, iMessageBox, iWWWResult
{
    ItemStep step = null!;    // bound by Build
    MaterialCell[] materials = null!;
    LimitNote limit = null!;
    SceneObject normalContent = null!;
    Label maxReinforceLevelLabel = null!;
    KitButton reinforceMinusButton = null!, reinforcePlusButton = null!, button = null!;
    ReinforceLog log = null!;

    ItemInfo item = null!;    // bound by Show
    int maxReinforceLevel;

    [Window(Kind.ContinuityReinforce)]
    public static SceneObject Build() => Kit.Window<ContinuityReinforce>("아이템 연속 강화", (window, body) =>
    {
        const float targetTop = 96f, infoTop = 168f;
        window.step = ItemStep.Build(body);
        Rect box = body.Take(272f);
        window.limit = LimitNote.Build(body.Object, box, window);
        SceneObject content = window.normalContent = Kit.Place(body.Object, "normal", box);
        window.materials = [.. Enumerable.Range(0, 3).Select(i => MaterialCell.Build(content, i * 200f, 0f, window))];
        Kit.Plate(content, new Rect(0f, targetTop, box.Width, 64f), "well");
        Kit.Text(content, new Rect(16f, targetTop, 320f, 62f), "최대 강화 레벨", Look.ValueName);
        window.reinforceMinusButton = Kit.SquareButton(content, new Rect(box.Width - 216f, targetTop + 4f, 56f, 56f), "minus", () => window.UpdateMaxReinforceLevel(-1));
        window.maxReinforceLevelLabel = Kit.Raw(content, new Rect(box.Width - 156f, targetTop, 92f, 62f), "", Look.Amount, TextAlign.Centre);
        window.reinforcePlusButton = Kit.SquareButton(content, new Rect(box.Width - 60f, targetTop + 4f, 56f, 56f), "plus", () => window.UpdateMaxReinforceLevel(1));
        Kit.Text(content, new Rect(0f, infoTop, box.Width, 104f), "아이템의 최대 강화 레벨까지 계속 강화를 시도합니다.\r\n시작 시 필요 재료가 자동 소모되고, 더 이상 재료가 없을 경우 연속 강화가 중단됩니다.(축복의 보석은 사용되지 않습니다.)",
            Look.Hint with { Size = 17f }, TextAlign.Centre, TextFit.Wrap);
        window.log = ReinforceLog.Build(body, 260f);
        body.MainButton("연속 강화 시작", window.OnClick_Button, button => window.button = button);
    }, WindowSize.Tall);

    /// <param name="reinforceSocket">The jewel in the item's socket is reinforced.</param>
    public void Show(ItemInfo item, bool reinforceSocket)
    {
        GameManager.Instance.SetPause(ePauseReason.Window, pause: true);
        this.item = reinforceSocket ? item.GetSocketItem()! : item;
        maxReinforceLevel = Cap;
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
        if (IsRunning)
            SetIdle();
        else
            running = Run(coDoReinforce());
    }

    /// <summary>Back from the shop, or from raising the limit.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == Kind.UpgradeLimitReinforceLevel)
            maxReinforceLevel = Cap;
        UpdateCount();
    }

    int Cap => item.GetReinforceMaxLevelForUpgrade(applyLimitLevel: true);

    void UpdateMaxReinforceLevel(int by)
    {
        SoundManager.PlayButtonClick();
        maxReinforceLevel += by;
        UpdateCount();
    }

    /// <summary>Shows item, materials and target, and which buttons work.</summary>
    void UpdateCount()
    {
        bool isRunning = IsRunning, canReinforce = item.CanReinforce(applyLimitLevel: true) && !item.IsMaxReinforceLevel();
        int least = Math.Min(item.reinforceLevel + 1, Cap);
        if (!isRunning)
            maxReinforceLevel = Math.Clamp(maxReinforceLevel, least, Math.Max(least, Cap));
        step.Show(item);
        MaterialCell.Show(materials, item);
        foreach (MaterialCell material in materials)
            material.CanBuy = !isRunning;
        limit.SetShow(!canReinforce);
        normalContent.SetActive(canReinforce);
        maxReinforceLevelLabel.Text = $"+{maxReinforceLevel}";
        reinforceMinusButton.IsEnabled = !isRunning && maxReinforceLevel > least;
        reinforcePlusButton.IsEnabled = !isRunning && maxReinforceLevel < Cap;
        button.IsEnabled = isRunning || canReinforce && Reinforcing.IsEnoughMaterial(item);
        button.Caption!.Text = Locale.Text(isRunning ? "연속 강화 취소" : "연속 강화 시작");
    }
}

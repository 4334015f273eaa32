namespace Vellicor.Game;

/// <summary>The window's parts, and the choice of the ladder on which the new life begins.</summary>
public sealed partial class RebirthConfirm
{
    /// <param name="FromStage">Of the forest, which must have been cleared once.</param>
    readonly record struct StageChoice(string Icon, string Name, int FromStage, string Difficulty);

    const string PlainLoot = "몬스터 처치 시 일반 장비, 재료 아이템을 획득 할 수 있습니다.";
    const string FineLoot = "몬스터 처치 시 일반 장비, 재료 아이템 및 고급 재료 아이템도 획득 할 수 있습니다.";

    static readonly StageChoice[] stages =
    [
        // in the order of eStageMode
        new("foresticon", "풍요의 숲", 0, "하"),
        new("iceicon",    "얼음 왕국", CommonDefinition.CAN_ENTER_ICE_KINGDOM, "중"),
        new("hellicon",   "나락",      CommonDefinition.CAN_ENTER_HELLFIRE, "상"),
    ];

    [Window(eMessageBoxType.RebirthConfirm)]
    [Window(eMessageBoxType.RebirthConfirm2)]
    public static SceneObject Build() => Kit.Window<RebirthConfirm>("환생", (window, body) =>
    {
        const string text = "환생은 {0} 스테이지 이상에서만 가능합니다.\r\n\r\n환생을하면 1스테이지에서 다시 시작하고,\r\n클리어한 최대 스테이지 기준으로 환생 포인트를\r\n얻어 영웅을 영구적으로 강화할 수 있습니다.\r\n하지만 보유 실버와 실버로 올린 영웅들의 레벨,\r\n퀘스트 데이터는 초기화 됩니다.\r\n\r\n지금 환생을 할까요?";
        body.Message(296f).Text = Locale.Text(text, UserData.CAN_REBIRTH_STAGE);
        window.assetAmount = AmountRow.Build(body, "획득 가능한\r\n환생 포인트:", row => NotEnoughAssetConfirm.ShowAssetTooltip(row, eAssetType.RebirthPoint));
        Kit.TranslatedLabel(body.Object, body.TakeHeight(28f), "환생 스테이지", Theme.ValueName, TextAlign.Centre);
        window.BuildStages(body.Object, body.TakeHeight(104f));
        body.PriceButton("2배 받기", eAssetType.Jewel, 0, window.OnClick_DoubleRebirth, button => window.okDouble = button);
        body.MainButton("환생", window.OnClick_Rebirth, button => (window.ok = button).MarkWhile(() => DataManager.Instance.userData.IsRebirthDue));
    }, WindowSize.Medium);

    void BuildStages(SceneObject content, Rect box)
    {
        const float gap = 12f, iconSize = 52f, helpSize = 30f;
        float width = (box.Width - gap * (stages.Length - 1)) / stages.Length;
        for (int i = 0; i < stages.Length; i++)
        {
            int index = i;
            KitButton choice = KitButton.Build(content, new Rect(box.X + i * (width + gap), box.Y, width, box.Height), "button secondary", () => OnClick_RebirStage(index));
            choice.Icon = Kit.Icon(choice.Content, new Rect((width - iconSize) / 2f, 8f, iconSize, iconSize), Util.GetAtlas(eAtlasType.UIIcon), stages[i].Icon);
            choice.Caption = Kit.TranslatedLabel(choice.Content, new Rect(12f, 60f, width - 24f, 42f), stages[i].Name, Theme.Button with { Size = 20f }, TextAlign.Centre);
            Sprite help = Kit.Icon(choice.Content, new Rect(width - helpSize - 8f, 8f, helpSize, helpSize), "question");
            help.Object.AddComponent<Button>().Clicked = () => OnClick_Help((eStageMode)index);
            rebirthStage[i] = choice;
        }
        Kit.EqualizeSizes(rebirthStage.Select(choice => choice.Caption!));
    }

    void SetRebirthStage(eStageMode mode)
    {
        selectedStageMode = mode;
        int climbed = DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest);
        for (int i = 0; i < stages.Length; i++)
        {
            rebirthStage[i].IsChosen = i == (int)mode;
            rebirthStage[i].Button.IsClickableWhenDisabled = true;
            rebirthStage[i].IsEnabled = climbed >= stages[i].FromStage;
        }
    }

    void OnClick_RebirStage(int index)
    {
        SoundManager.PlayButtonClick();
        if (rebirthStage[index].IsEnabled)
            SetRebirthStage((eStageMode)index);
        else
            Toast.Show("{0} 스테이지를 클리어해야 합니다.", stages[index].FromStage.ToNumberFormat());
    }

    void OnClick_Help(eStageMode mode)
    {
        SoundManager.PlayButtonClick();
        string loot = ItemData.Instance.HasFineMaterials(mode) ? FineLoot : PlainLoot;
        MessageBoxManager.Instance.Show(null, eMessageBoxType.SimpleOK,
            $"{Phrase.NameAndValue(Locale.Text("난이도"), Locale.Text(stages[(int)mode].Difficulty))}\r\n{Locale.Text(loot)}");
    }
}

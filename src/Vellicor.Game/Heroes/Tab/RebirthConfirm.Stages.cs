namespace Vellicor.Game;

/// <summary>The window's layout, and the choice of the stage ladder on which the party fights after the rebirth.</summary>
public sealed partial class RebirthConfirm
{
    /// <summary>A stage ladder that the player can choose for the time after the rebirth.</summary>
    /// <param name="Name">The ladder's name in Korean.</param>
    /// <param name="RequiredForestStage">The stage that the player must have cleared in the Forest, the first ladder, to choose this one.</param>
    /// <param name="Difficulty">How difficult the ladder is, in Korean: low, medium or high.</param>
    readonly record struct LadderChoice(string Icon, string Name, int RequiredForestStage, string Difficulty);

    const string PlainLoot = "몬스터 처치 시 일반 장비, 재료 아이템을 획득할 수 있습니다.";
    const string FineLoot = "몬스터 처치 시 일반 장비, 재료 아이템 및 고급 재료 아이템도 획득할 수 있습니다.";

    /// <summary>Forest, Ice Kingdom and Hellfire, in the order of <see cref="eStageMode"/>.</summary>
    static readonly LadderChoice[] ladderChoices =
    [
        new("foresticon", "풍요의 숲", 0, "하"),
        new("iceicon",    "얼음 왕국", CommonDefinition.CAN_ENTER_ICE_KINGDOM, "중"),
        new("hellicon",   "나락",      CommonDefinition.CAN_ENTER_HELLFIRE, "상"),
    ];

    [Window(eWindowType.RebirthConfirm)]
    [Window(eWindowType.RebirthConfirm2)]
    public static SceneObject Build() => Kit.Window<RebirthConfirm>("환생", (window, body) =>
    {
        const string explanation = "환생은 {0} 스테이지 이상에서만 가능합니다.\r\n\r\n환생을 하면 1스테이지에서 다시 시작하고,\r\n클리어한 최대 스테이지 기준으로 환생 포인트를\r\n얻어 영웅을 영구적으로 강화할 수 있습니다.\r\n하지만 보유 실버와 실버로 올린 영웅들의 레벨,\r\n자동 퀘스트를 포함한 퀘스트는 초기화됩니다.\r\n\r\n지금 환생을 할까요?";
        body.Label(Locale.Text(explanation, UserData.CAN_REBIRTH_STAGE));
        window.rebirthPointsRow = AmountRow.Build(body, "획득 가능한\r\n환생 포인트:", row => NotEnoughAssetConfirm.ShowAssetTooltip(row, eAssetType.RebirthPoint));
        Kit.TranslatedLabel(body.Object, body.ReserveBox(28f), "환생 스테이지", Theme.ValueName, TextAlign.Centre);
        window.BuildLadderButtons(body.Object, body.ReserveBox(104f));
        window.doubleRebirthButton = body.PriceButton("2배 받기", eAssetType.Jewel, price: 0, window.OnClick_DoubleRebirth);
        window.rebirthButton = body.MainButton("환생", window.OnClick_Rebirth);
        window.rebirthButton.MarkWhile(() => DataManager.Instance.userData.IsRebirthDue);
    }, WindowSize.Medium);

    /// <summary>Builds a button for each stage ladder, side by side.</summary>
    void BuildLadderButtons(SceneObject content, Rect box)
    {
        const float gap = 12f;
        float width = (box.Width - gap * (ladderChoices.Length - 1)) / ladderChoices.Length;
        for (int i = 0; i < ladderChoices.Length; i++)
        {
            var buttonBox = new Rect(box.X + i * (width + gap), box.Y, width, box.Height);
            ladderButtons[i] = BuildLadderButton(content, buttonBox, (eStageMode)i);
        }
        Kit.EqualizeSizes(ladderButtons.Select(button => button.Caption!));
    }

    KitButton BuildLadderButton(SceneObject content, Rect box, eStageMode ladder)
    {
        const float iconSize = 52f, iconTop = 8f, helpSize = 30f, helpMargin = 8f;
        var iconBox = new Rect((box.Width - iconSize) / 2f, iconTop, iconSize, iconSize);
        var captionBox = new Rect(12f, 60f, box.Width - 24f, 42f);
        var helpBox = new Rect(box.Width - helpSize - helpMargin, helpMargin, helpSize, helpSize);
        LadderChoice choice = GetChoice(ladder);

        KitButton button = KitButton.Build(content, box, "button secondary", () => OnClick_Ladder(ladder));
        button.Icon = Kit.Icon(button.Face, iconBox, Util.GetAtlas(eAtlasType.UIIcon), choice.Icon);
        button.Caption = Kit.TranslatedLabel(button.Face, captionBox, choice.Name, Theme.Button with { Size = 20f }, TextAlign.Centre);
        button.IsClickableWhenDisabled = true;    // A click says which stage has to be cleared first.

        Sprite help = Kit.Icon(button.Face, helpBox, "question");
        help.Object.AddComponent<Button>().Clicked = () => OnClick_Help(ladder);
        return button;
    }

    static LadderChoice GetChoice(eStageMode ladder) => ladderChoices[(int)ladder];

    void ChooseLadder(eStageMode ladder)
    {
        chosenLadder = ladder;
        int highestForestStage = DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest);
        for (int i = 0; i < ladderChoices.Length; i++)
        {
            ladderButtons[i].IsChosen = i == (int)ladder;
            ladderButtons[i].IsEnabled = highestForestStage >= ladderChoices[i].RequiredForestStage;
        }
    }

    void OnClick_Ladder(eStageMode ladder)
    {
        SoundManager.PlayButtonClick();
        if (ladderButtons[(int)ladder].IsEnabled)
            ChooseLadder(ladder);
        else
            Toast.Show("{0} 스테이지를 클리어해야 합니다.", GetChoice(ladder).RequiredForestStage.ToNumberFormat());
    }

    /// <summary>Shows how difficult a stage ladder is, how many rebirth points its stages bring, and what its monsters drop.</summary>
    void OnClick_Help(eStageMode ladder)
    {
        SoundManager.PlayButtonClick();
        string difficulty = Phrase.NameAndValue(Locale.Text("난이도"), Locale.Text(GetChoice(ladder).Difficulty));
        string pointRatio = Phrase.ItemCount(UserData.GetRebirthPointRatio(ladder).ToDecimalPointFormat(0));
        string points = Phrase.NameAndValue(Util.GetAssetName(eAssetType.RebirthPoint), pointRatio);
        string loot = Locale.Text(ItemData.Instance.HasOwnMaterials(ladder) ? FineLoot : PlainLoot);
        WindowManager.Instance.Show(caller: null, eWindowType.SimpleOK, $"{difficulty}\r\n{points}\r\n{loot}");
    }
}

using System.Numerics;
using static Vellicor.Game.eGuideStep;

namespace Vellicor.Game;

/// <summary>The guide is a figure that explains the first missions in a speech bubble, page by page. The game is paused while the guide speaks.</summary>
public sealed class GuideManager : SingletonComponent<GuideManager>
{
    /// <summary>Seconds in which the hand that asks for a touch grows, and in which it shrinks again.</summary>
    const float HandPulseTime = 0.4f;

    const float HandSize = 52f;
    const float HandToEdge = 40f;
    const float HandGrowth = 0.1f;
    const float SpeechWidth = 664f;
    const float SpeechHeight = 190f;
    const float SpeechLeft = (Canvas.Width - SpeechWidth) / 2f;
    const float FigureSize = 170f;
    const float FigureLeft = 24f;

    /// <summary>The distance by which the figure's feet reach into the speech bubble.</summary>
    const float FigureOverlap = 6f;

    /// <summary>
    /// Possible upper edges of the speech bubble. The guide uses the first one with which figure and bubble don't cover the explained control.
    /// </summary>
    static readonly float[] speechTops = [740f, 930f, 330f];

    /// <summary>The text of each page, indexed by <see cref="eGuideStep"/>.</summary>
    static readonly string[] texts =
    [
        "[5D3429FF]안녕~ 게임에 접속한 걸 환영해. 이제부터 게임을 쉽게 진행할 수 있도록 알려줄게.[-]",
        "[5D3429FF]처음 시작하는 초보자라면 [E17643FF]초보자 미션[-]을 단계별로 완료하는 게 좋아.[-]",
        "[5D3429FF][E17643FF]초보자 미션[-] 중 [E17643FF]느낌표[-]는 미션을 진행 중인 상태, [E17643FF]물음표[-]는 미션을 완료한 상태를 나타내.[-]",
        "[5D3429FF][E17643FF]초보자 미션[-]을 완료하면 [E17643FF]물음표[-]를 터치해서 보상을 받고 다음 미션을 수행할 수 있어.[-]",
        "[5D3429FF][E17643FF]초보자 미션[-]은 게임 화면에서 [E17643FF]화살표[-]만 잘 보고 진행하면 편하게 완료할 수 있을 거야.[-]",
        "[5D3429FF]자 그럼 첫 [E17643FF]초보자 미션[-]을 진행해 볼까?[-]",
        "[5D3429FF]먼저 영웅 레벨업에 사용하는 [E17643FF]실버[-]는 퀘스트를 통해 얻을 수 있어. 우선 퀘스트 오픈을 해볼까?",
        "[5D3429FF]게임 화면 하단의 [E17643FF]화살표[-]를 따라 퀘스트 메뉴를 선택하고 퀘스트를 오픈해볼래?[-]",
        "[5D3429FF]좋았어~! 첫 [E17643FF]초보자 미션[-]을 완료했네. 축하해~[-]",
        "[5D3429FF]보상은 게임 화면 우측 상단의 [E17643FF]초보자 미션[-] 항목 중 [E17643FF]물음표[-]를 선택하면 받을 수 있어.[-]",
        "[5D3429FF]그럼 보상을 받고 다음 [E17643FF]초보자 미션[-]을 진행해 볼까?[-]",
        "[5D3429FF]이번 [E17643FF]초보자 미션[-]은 퀘스트 완료를 자동화하는 거야. 자동화하면 퀘스트가 완료될 때마다 [E17643FF]실버[-]를 자동으로 받을 수 있어.",
        "[5D3429FF]이번에도 화살표를 따라서 미션을 완료해 볼래?[-]",
        "[5D3429FF]좋아~ 어때? 어렵지 않지? 그럼 보상을 받고 다음 [E17643FF]초보자 미션[-]도 마저 해볼까?[-]",
        "[5D3429FF]이번 미션은 [E17643FF]영웅 레벨업[-]이야. 자동 퀘스트를 해놓고 획득하는 [E17643FF]실버[-]로 영웅들을 레벨업시키는 거야.[-]",
        "[5D3429FF]숙련자가 되기까지는 [E17643FF]퀘스트 레벨업[-]과 [E17643FF]영웅들 레벨업[-]만 잘해도 빨리 성장할 수 있어.[-]",
        "[5D3429FF]이번에도 화살표를 잘 보고 이번 미션을 완료해 볼래?[-]",
        "[5D3429FF]잘했어~ 이번에도 깔끔하게 미션을 완료했네. 이제 조금은 적응할 수 있겠지?[-]",
        "[5D3429FF]혹시라도 도움이 더 필요하면 언제든지 [E17643FF]초보자 미션[-]의 [E17643FF]느낌표[-] 아이콘을 눌러봐. 그럼 내가 길을 알려줄게.[-]",
        "[5D3429FF]그럼 즐거운 시간 되길 바랄게~ 화이팅![-]",
        "[5D3429FF]{0}스테이지까지 클리어해야 돼. [E17643FF]퀘스트 레벨[-]을 올려서 [E17643FF]실버[-] 획득량을 올리고 획득한 [E17643FF]실버[-]로 [E17643FF]영웅 레벨[-]도 올리는 게 좋을 거야.[-]",
        "[5D3429FF]그리고 새로운 장비를 획득하면 [E17643FF]인벤토리 메뉴[-]를 통해서 영웅들에게 새 장비를 장착해주는 것도 중요해.[-]",
    ];

    /// <summary>Replaces the text of <see cref="QuestOpen2"/>, which sends the player to the quest menu, when the quest menu is open already.</summary>
    const string TextInQuestMenu = "[5D3429FF]지금 퀘스트 메뉴에 있네. 여기서 첫 [E17643FF]퀘스트[-]를 오픈해볼래?[-]";

    readonly Pulse handPulse = new(HandPulseTime);
    eGuideStep currentStep;

    // Build sets these fields.
    SceneObject dialogue = null!;
    SceneObject speechBubble = null!;
    Spotlight spotlight = null!;
    TypewriterEffect typewriter = null!;
    Sprite hand = null!;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(GuideManager), CanvasLayer.Get(eCanvasLayer.Guide));
        GuideManager guide = root.AddComponent<GuideManager>();
        Panel cover = Kit.Panel(root, "dialogue", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        cover.BlocksTouches = true;
        Button pageTurner = cover.Object.AddComponent<Button>();
        pageTurner.Clicked = guide.OnClick_Guide;
        pageTurner.AcceptsRapidClicks = true;
        guide.dialogue = cover.Object;
        guide.spotlight = Kit.Container(cover.Object, "light", default).AddComponent<Spotlight>();
        guide.BuildSpeech();
        guide.dialogue.SetActive(false);
        return root;
    }

    /// <summary>Builds the figure, the speech bubble with its text, and the hand that asks for a touch.</summary>
    void BuildSpeech()
    {
        const float textMarginX = 32f;
        const float textMarginY = 20f;

        speechBubble = Kit.Container(dialogue, "speech", new Rect(SpeechLeft, speechTops[0], 0f, 0f));
        var figureBox = new Rect(FigureLeft, FigureOverlap - FigureSize, FigureSize, FigureSize);
        string standingFigure = $"{nameof(eUnitID.Windlasher)}/idle/0";
        Kit.Icon(speechBubble, figureBox, new Atlas("Unit"), standingFigure);

        Kit.NineSlice(speechBubble, new Rect(0f, 0f, SpeechWidth, SpeechHeight), "speech");
        var textBox = new Rect(textMarginX, textMarginY, SpeechWidth - 2f * textMarginX, SpeechHeight - 2f * textMarginY);
        Label text = Kit.Label(speechBubble, textBox, "", Theme.Body with { Size = 23f }, fit: TextFit.Wrap);
        typewriter = TypewriterEffect.AddTo(text);

        var handBox = new Rect(SpeechWidth - HandToEdge, SpeechHeight - HandToEdge, HandSize, HandSize);
        hand = Kit.Icon(speechBubble, handBox, "hand tap");
        hand.Pivot = new Vector2(0.5f);
    }

    /// <summary>Shows a page. Each touch shows the next page, until the guide has explained everything about the mission.</summary>
    public void Show(eGuideStep step)
    {
        if (!GameManager.HasGameBegun || step >= eGuideStep.Max)
            return;

        // The guide often appears because the player has touched a button. If he touches it several times quickly, the further touches must not turn the
        // guide's first page before he has read it.
        if (!IsShown())
            World.Pointer.IgnoreRepeatedTouches();
        currentStep = step;
        dialogue.SetActive(true);
        hand.Object.SetActive(false);
        handPulse.Restart();
        GameManager.Instance.SetPause(ePauseReason.Guide, pause: true);
        LightExplainedControl();
        speechBubble.Y = FindSpeechTopBesideControl();
        const int stageToClear = UserData.CAN_REBIRTH_STAGE;    // Only the page about clearing stages contains this number.
        typewriter.Start(Locale.Text(GetText(step), stageToClear));
    }

    float FindSpeechTopBesideControl() => Array.Find(speechTops, top => !GetSpeechBox(top).Overlaps(spotlight.LitArea));

    /// <summary>The canvas area that the figure and the speech bubble cover when the bubble's upper edge is at <paramref name="top"/>.</summary>
    static Rect GetSpeechBox(float top) => new(SpeechLeft, top - FigureSize, SpeechWidth, FigureSize + SpeechHeight);

    static string GetText(eGuideStep step)
    {
        bool isInQuestMenu = MainMenu.Instance.GetCurrentMenu() == eMainMenu.Quest;
        return step == QuestOpen2 && isInQuestMenu ? TextInQuestMenu : texts[(int)step];
    }

    public void Hide()
    {
        dialogue.SetActive(false);
        GameManager.Instance.SetPause(ePauseReason.Guide, pause: false);
    }

    public bool IsShown() => dialogue.ActiveSelf;

    /// <summary>
    /// Called when the player touches the screen while the guide speaks. Turns the page. If the guide has finished, and the player touches the lit control, this
    /// touch also presses it.
    /// </summary>
    public void OnClick_Guide()
    {
        Button? litButton = FindTouchedLitButton();
        if (litButton is null)
            SoundManager.PlayButtonClick();
        TurnPage();
        litButton?.Click();
    }

    /// <summary>
    /// The button that the guide has explained and the player touches, or null. While there is more to read, a touch only turns the page. Neither does a player
    /// who taps quickly through the pages mean the button.
    /// </summary>
    Button? FindTouchedLitButton()
    {
        Pointer pointer = World.Pointer;
        bool hasFinished = typewriter.IsFinished && IsLastPage(currentStep);
        if (!hasFinished || pointer.IsRepeatedPress || !spotlight.LitArea.Contains(pointer.Position))
            return null;
        SceneObject? control = ExplainsMissionCard(currentStep) ? MissionManager.Instance.Card : SelectArrow.Instance.PointedControl;
        Button? button = control?.GetComponent<Button>();
        return button is { CanClick: true } ? button : null;
    }

    /// <summary>Shows the page's whole text if it is still being typed, otherwise the next page. After the last page the guide leaves.</summary>
    void TurnPage()
    {
        if (!typewriter.IsFinished)
        {
            typewriter.Finish();
            return;
        }
        if (!IsLastPage(currentStep))
        {
            Show(currentStep + 1);
            return;
        }
        Hide();
        // A player who taps quickly through the pages would otherwise press a button behind them.
        World.Pointer.IgnoreRepeatedTouches();
    }

    /// <summary>The back key turns the page, as a touch does.</summary>
    [BackKey(eBackKeyOrder.Guide)]
    static bool TurnPageByBackKey() => BackKeyAttribute.CloseIfOpen(Instance.IsShown(), Instance.TurnPage);

    protected override void OnFrame()
    {
        if (!IsShown())
            return;
        LightExplainedControl();
        if (!typewriter.IsFinished)
            return;

        hand.Object.SetActive(true);
        handPulse.Step(FrameTime);
        float scale = 1f + HandGrowth * handPulse.Value;
        hand.Object.LocalScale = new Vector3(scale, scale, 1f);
    }

    /// <summary>
    /// Lights what the current page explains: the card of the current mission, or the control to which the arrow points. For all other pages, the battle is
    /// lit.
    /// </summary>
    void LightExplainedControl()
    {
        if (ExplainsMissionCard(currentStep))
            spotlight.LitArea = MissionManager.Instance.CardBox;
        else
            spotlight.LitArea = ExplainsBattle(currentStep) ? default : SelectArrow.Instance.PointedBox;
    }

    static bool ExplainsMissionCard(eGuideStep step) => step is Welcome2 or Welcome3 or Welcome4 or Welcome6
        or QuestOpenComplete2 or QuestOpenComplete3 or AutoQuestComplete1 or HeroLevelUpComplete2;

    static bool ExplainsBattle(eGuideStep step) =>
        step is Welcome1 or QuestOpenComplete1 or HeroLevelUpComplete1 or HeroLevelUpComplete3 or StageClear1;

    static bool IsLastPage(eGuideStep step) =>
        step is QuestOpen2 or QuestOpenComplete3 or AutoQuest2 or AutoQuestComplete1 or HeroLevelUp3 or HeroLevelUpComplete3 or StageClear2;
}

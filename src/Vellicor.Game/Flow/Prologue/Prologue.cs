using System.Collections;
using System.Numerics;
using static Vellicor.Game.eDialogDirection;

namespace Vellicor.Game;

/// <summary>The dialogues of the prologue. They pause the battle, and a touch shows the next text.</summary>
public sealed class Prologue : SingletonComponent<Prologue>
{
    const float Width = 600f, Height = 130f, SideMargin = 24f, Top = 960f, FigureSize = 170f, HandSize = 52f, HandToEdge = 40f;

    /// <summary>The upper edge of the battlefield during the prologue.</summary>
    const float FieldTop = 260f;

    /// <summary>The speed at which Korean and Chinese texts appear. It is slow, because each letter stands for a syllable or a word.</summary>
    const float SlowLettersPerSecond = 9f;

    /// <summary>The speed at which English and Japanese texts appear.</summary>
    const float FastLettersPerSecond = 22f;

    /// <summary>A text of the dialogues.</summary>
    /// <param name="Part">The part of the prologue that the text belongs to.</param>
    readonly record struct Line(int Part, eDialogDirection Direction, string Text);

    /// <summary>All texts in the order of <see cref="eDialogStep"/>.</summary>
    static readonly Line[] lines =
    [
        default,
        new(1, LEFT,  "이제 마지막인 건가.."),
        new(1, RIGHT, "절망을 보여주겠다."),
        new(2, RIGHT, "먹잇감들이 찾아왔군."),
        new(2, LEFT,  "처치해 주마!"),
        new(3, LEFT,  "이렇게 강할 줄이야..\r\n다시 환생을.."),
    ];

    SceneObject dialogue = null!, speechBubble = null!, curtain = null!;    // assigned by Build
    Sprite speaker = null!, hand = null!;
    TypewriterEffect typewriter = null!;
    eDialogStep currentStep;
    bool isFinished;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(Prologue), CanvasLayer.Get(eCanvasLayer.Guide));
        Prologue prologue = root.AddComponent<Prologue>();
        prologue.BuildTouchArea();
        prologue.BuildSpeechBubble();
        prologue.dialogue.SetActive(false);
        prologue.BuildCurtain();
        prologue.Show(show: false);
        return root;
    }

    /// <summary>Builds the invisible button over the whole canvas that shows the next text.</summary>
    void BuildTouchArea()
    {
        Panel cover = Kit.Panel(Object, "dialogue", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        cover.BlocksTouches = true;
        Button button = cover.Object.AddComponent<Button>();
        button.Clicked = OnClick_Dialog;
        button.AcceptsRapidClicks = true;
        dialogue = cover.Object;
    }

    void BuildSpeechBubble()
    {
        const float speakerOverlap = 6f;
        var speakerBounds = new Rect(0f, speakerOverlap - FigureSize, FigureSize, FigureSize);
        var textBounds = new Rect(32f, 16f, Width - 64f, Height - 32f);
        var handBounds = new Rect(Width - HandToEdge - HandSize / 2f, Height - HandToEdge - HandSize / 2f, HandSize, HandSize);

        speechBubble = Kit.Container(dialogue, "bubble", new Rect(0f, Top, 0f, 0f));
        speaker = Kit.Icon(speechBubble, speakerBounds, new Atlas("Unit"), "");
        Kit.NineSlice(speechBubble, new Rect(0f, 0f, Width, Height), "speech");
        TextStyle style = Theme.Body with { Size = 23f, Color = Util.ToColor(93, 52, 41) };
        Label text = Kit.Label(speechBubble, textBounds, "", style, fit: TextFit.Wrap);
        typewriter = TypewriterEffect.AddTo(text);
        hand = Kit.Icon(speechBubble, handBounds, "hand tap");
    }

    /// <summary>Builds the dark cover that hides the main screen. It lies behind the battlefield.</summary>
    void BuildCurtain()
    {
        SceneObject field = CanvasLayer.Get(eCanvasLayer.Battlefield);
        Panel cover = Kit.Panel(field, "curtain", new Rect(0f, -FieldTop, Canvas.Width, Canvas.Height));
        cover.Object.DrawOrder = -2;
        cover.BlocksTouches = true;
        Kit.Picture(cover.Object, new Rect(0f, 0f, Canvas.Width, Canvas.Height), Kit.Atlas, "white").Color = Theme.AlmostBlack;
        curtain = cover.Object;
    }

    /// <summary>Moves the battlefield to the middle of the canvas and hides the main screen behind a dark cover, or restores the main screen.</summary>
    public void Show(bool show)
    {
        curtain.SetActive(show);
        CanvasLayer.Get(eCanvasLayer.Battlefield).LocalPosition = new Vector3(0f, show ? FieldTop : 0f, 0f);

        PutMainScreenBehindCurtain(show);
    }

    /// <summary>
    /// Draws the main screen behind the dark curtain, or in front of it again. The curtain is a part of the battlefield, which has a positive draw order. So a
    /// negative draw order puts the main screen behind both.
    /// </summary>
    static void PutMainScreenBehindCurtain(bool isBehind)
    {
        SceneObject mainScreen = CanvasLayer.Get(eCanvasLayer.Main);
        int distanceFromCurtain = Math.Abs(mainScreen.DrawOrder);
        mainScreen.DrawOrder = isBehind ? -distanceFromCurtain : distanceFromCurtain;
    }

    public bool IsShown() => dialogue.ActiveSelf;
    public bool IsFinished() => isFinished;

    /// <summary>Starts the dialogue of a part of the prologue.</summary>
    /// <param name="part">The number of the part, from 1 to 3.</param>
    public void StartDialogue(int part)
    {
        CombatTextManager.Instance.DestroyAll();
        BulletManager.Instance.DestroyAll();
        bool hasManyLettersPerWord = Language.Current.ID is eSupportLanguage.English or eSupportLanguage.Japanese;
        typewriter.LettersPerSecond = hasManyLettersPerWord ? FastLettersPerSecond : SlowLettersPerSecond;

        const int partOfWizard = 2;
        const float usualDelay = 0.1f, delayBeforeWizard = 0.3f;
        var firstText = (eDialogStep)Array.FindIndex(lines, line => line.Part == part);
        StartRoutine(coShowText(firstText, part == partOfWizard ? delayBeforeWizard : usualDelay));
    }

    /// <summary>Shows the whole text at the first touch, and the next text at the second one.</summary>
    public void OnClick_Dialog()
    {
        SoundManager.PlayButtonClick();
        if (!typewriter.IsFinished)
        {
            typewriter.Finish();
            return;
        }

        dialogue.SetActive(false);
        GameManager.Instance.SetPause(ePauseReason.Guide, pause: false);
        bool wasLastText = currentStep == eDialogStep.STEP3_LEFT;
        if (wasLastText)
        {
            isFinished = true;
            return;
        }
        eDialogStep nextStep = currentStep + 1;
        bool isBattleBeforeNextText = lines[(int)nextStep].Part != lines[(int)currentStep].Part;
        if (!isBattleBeforeNextText)
            StartRoutine(coShowText(nextStep, delay: 0.1f));
    }

    protected override void OnFrame() => hand.Object.SetActive(typewriter.IsFinished);

    IEnumerator coShowText(eDialogStep step, float delay)
    {
        GameManager.Instance.SetPause(ePauseReason.Guide, pause: true);
        yield return Wait.Seconds(delay);
        currentStep = step;
        Line line = lines[(int)step];
        bool isHeroSpeaking = line.Direction == LEFT;
        speechBubble.X = isHeroSpeaking ? SideMargin : Canvas.Width - SideMargin - Width;
        eUnitID speakerID = isHeroSpeaking ? DataManager.Instance.userData.GetHeadHeroID() : eUnitID.Darkwizard;
        speaker.SpriteName = $"{speakerID}/idle/0";
        speaker.IsMirrored = !isHeroSpeaking;
        speaker.Object.X = isHeroSpeaking ? SideMargin : Width - SideMargin - FigureSize;
        dialogue.SetActive(true);
        typewriter.Start(Locale.Text(line.Text));
    }
}

using System.Collections;
using System.Numerics;
using static Vellicor.Game.eDialogDirection;

namespace Vellicor.Game;

/// <summary>The dialogues of the prologue. They pause the battle, and a touch shows the next text.</summary>
public sealed class Prologue : SingletonMono_Destroyable<Prologue>
{
    const float Width = 600f, Height = 130f, Edge = 24f, Top = 960f, FigureSize = 170f, HandSize = 52f, HandToEdge = 40f;

    /// <summary>The upper edge of the battlefield during the prologue.</summary>
    const float FieldTop = 260f;

    /// <summary>How fast the texts are written, in letters per second. Korean and Chinese letters stand for whole syllables or words.</summary>
    const float UsualLettersPerSecond = 9f, FastLettersPerSecond = 22f;

    /// <summary>A text of the dialogues.</summary>
    /// <param name="Part">The part of the prologue that the text belongs to.</param>
    readonly record struct Line(int Part, eDialogDirection Direction, string Text);

    /// <summary>All texts in the order of <see cref="eDialogStep"/>.</summary>
    static readonly Line[] lines =
    [
        default,
        new(1, LEFT,  "이제 마지막인건가.."),
        new(1, RIGHT, "절망을 보여주겠다."),
        new(2, RIGHT, "먹이감들이 찾아왔군."),
        new(2, LEFT,  "처치해 주마!"),
        new(3, LEFT,  "이렇게 강할 줄이야..\r\n다시 환생을.."),
    ];

    SceneObject main = null!, dialog = null!, curtain = null!;    // assigned by Build
    Sprite speaker = null!, hand = null!;
    TypewriterEffect typeEffect = null!;
    eDialogStep currentStep;
    bool finishedProlouge;

    static SceneObject Build()
    {
        var canvasBounds = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        var speakerBounds = new Rect(0f, 6f - FigureSize, FigureSize, FigureSize);
        var textBounds = new Rect(32f, 16f, Width - 64f, Height - 32f);
        var handBounds = new Rect(Width - HandToEdge - HandSize / 2f, Height - HandToEdge - HandSize / 2f, HandSize, HandSize);

        var root = new SceneObject(nameof(Prologue), CanvasLayer.Get(eCanvasLayer.Guide));
        Prologue prologue = root.AddComponent<Prologue>();
        Panel cover = Kit.Panel(root, "dialogue", canvasBounds);
        cover.BlocksTouches = true;
        Button touch = cover.Object.AddComponent<Button>();
        touch.Clicked = prologue.OnClick_Dialog;
        touch.AcceptsRapidClicks = true;
        prologue.main = cover.Object;
        prologue.dialog = Kit.Container(cover.Object, "bubble", new Rect(0f, Top, 0f, 0f));
        prologue.speaker = Kit.Icon(prologue.dialog, speakerBounds, new Atlas("Unit"), "");
        Kit.NineSlice(prologue.dialog, new Rect(0f, 0f, Width, Height), "speech");
        TextStyle style = Theme.Body with { Size = 23f, Color = Util.ToColor(93, 52, 41) };
        Label text = Kit.Label(prologue.dialog, textBounds, "", style, fit: TextFit.Wrap);
        prologue.typeEffect = TypewriterEffect.AddTo(text);
        prologue.hand = Kit.Icon(prologue.dialog, handBounds, "hand tap");
        prologue.main.SetActive(false);

        SceneObject field = CanvasLayer.Get(eCanvasLayer.Battlefield);
        Panel curtain = Kit.Panel(field, "curtain", new Rect(0f, -FieldTop, Canvas.Width, Canvas.Height));
        curtain.Object.DrawOrder = -2;
        curtain.BlocksTouches = true;
        Kit.Picture(curtain.Object, canvasBounds, Kit.Atlas, "white").Color = Theme.AlmostBlack;
        prologue.curtain = curtain.Object;
        prologue.Show(false);
        return root;
    }

    /// <summary>Moves the battlefield to the middle of the canvas and hides the main screen behind a dark cover, or restores the main screen.</summary>
    public void Show(bool show)
    {
        curtain.SetActive(show);
        CanvasLayer.Get(eCanvasLayer.Battlefield).LocalPosition = new Vector3(0f, show ? FieldTop : 0f, 0f);

        // With a negative draw order, the main screen is drawn before the battlefield, and thus behind its cover.
        SceneObject screen = CanvasLayer.Get(eCanvasLayer.Main);
        int usualDrawOrder = Math.Abs(screen.DrawOrder);
        screen.DrawOrder = show ? -usualDrawOrder : usualDrawOrder;
    }

    public bool IsShow() => main.ActiveSelf;
    public bool IsFinishedProlouge() => finishedProlouge;

    /// <summary>Starts the dialogue of a part of the prologue.</summary>
    /// <param name="step">The number of the part.</param>
    public void ShowStep(int step)
    {
        CombatTextManager.Instance.DestroyAll();
        BulletManager.Instance.DestroyAll();
        bool isFast = Locale.Instance.GetCurrentSupportLanguage() is eSupportLanguage.English or eSupportLanguage.Japanese;
        typeEffect.LettersPerSecond = isFast ? FastLettersPerSecond : UsualLettersPerSecond;

        int firstLine = Array.FindIndex(lines, line => line.Part == step);
        StartRoutine(coShow((eDialogStep)firstLine, delay: step == 2 ? 0.3f : 0.1f));
    }

    /// <summary>Shows the whole text at the first touch, and the next text at the second one.</summary>
    public void OnClick_Dialog()
    {
        SoundManager.PlayButtonClick();
        if (!typeEffect.IsFinished)
        {
            typeEffect.Finish();
            return;
        }

        main.SetActive(false);
        GameManager.Instance.SetPause(ePauseReason.Guide, pause: false);
        if (currentStep == eDialogStep.STEP3_LEFT)
            finishedProlouge = true;
        else if (lines[(int)currentStep + 1].Part == lines[(int)currentStep].Part)
            StartRoutine(coShow(currentStep + 1, delay: 0.1f));
    }

    protected override void OnFrame() => hand.Object.SetActive(typeEffect.IsFinished);

    IEnumerator coShow(eDialogStep step, float delay)
    {
        GameManager.Instance.SetPause(ePauseReason.Guide, pause: true);
        yield return Wait.Seconds(delay);
        currentStep = step;
        Line line = lines[(int)step];
        bool isHero = line.Direction == LEFT;
        dialog.LocalPosition = dialog.LocalPosition with { X = isHero ? Edge : Canvas.Width - Edge - Width };
        eUnitID speakerID = isHero ? DataManager.Instance.userData.GetHeadHeroID() : eUnitID.Darkwizard;
        speaker.SpriteName = $"{speakerID}/idle/0";
        speaker.IsMirrored = !isHero;
        speaker.Object.LocalPosition = speaker.Object.LocalPosition with { X = isHero ? Edge : Width - Edge - FigureSize };
        main.SetActive(true);
        typeEffect.Start(Locale.Text(line.Text));
    }
}

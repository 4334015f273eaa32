/*
 * Feeds random input to a headless game and checks after each round that the back key still leads
 * home. A round is up to 200 calls of Do, then a restart if the game has closed, then GoHome,
 * which fails the test if it gets stuck. The methods share the running game, the chance that makes
 * the choices, and a queue of the latest deeds for the failure message. The game only moves on
 * when it is stepped, so each input is followed by a step.
 */
using System.Numerics;
using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Somebody who touches, drags, types and goes back without any sense, for two hours. An exception or a logged error ends the
/// test; so does a screen from which the back key doesn't lead home.
/// </summary>
public sealed class MonkeyTests : IDisposable
{
    const int Rounds = 100, Deeds = 200, MostBacks = 40;

    /// <summary>Seconds between two deeds, and until the back key hears again.</summary>
    const float Pace = 0.25f, BackPace = 0.6f;

    Headless play = null!;
    Chance chance = null!;
    readonly Queue<string> deeds = [];

    [Theory, Trait("Length", "Long")]
    [InlineData(1)]
    [InlineData(100)]
    [InlineData(600)]
    [InlineData(3000)]
    public void The_back_key_leads_home_from_wherever_a_monkey_has_got(int stage)
    {
        // The stage is also the seed, so each case draws its own sequence of numbers.
        chance = new Chance((ulong)stage);
        play = stage == 1 ? Headless.NewGame(seed: 1) : Veteran.Start(stage, strength: stage);
        if (stage == 1)
            play.TouchToStart();
        else
            foreach (eAssetType asset in (ReadOnlySpan<eAssetType>)[Gold, Silver, Jewel, RebirthPoint, HonorPoint, DungeonTicket, PvPTicket])
                DataManager.Instance.UpdateAsset(asset, 1000L * stage);
        for (int round = 0; round < Rounds; round++)
        {
            // A deed can close the game, for example by confirming the question whether to quit.
            // The round then ends early, and the game must be started again before GoHome can use
            // it.
            for (int i = 0; i < Deeds && !play.IsClosed; i++)
                Do();
            if (play.IsClosed)
            {
                play = play.StartAgain(hoursLater: 1f);
                play.TouchToStart();
            }
            GoHome();
        }
    }

    /// <summary>
    /// The field is still null if starting the game has thrown.
    /// </summary>
    public void Dispose() => play?.Dispose();

    static Button[] ButtonsOf(SceneObject thing) => [.. thing.GetBelow<Button>().Where(button => button.Object.IsActive)];

    static bool AsksToQuit => MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SimpleConfirm)
        && MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetBelow<Label>().Any(label => label.Text == "게임을 종료할까요?");

    /// <summary>
    /// The upper bound of Range is excluded, so the draw is 0 to 19. Twelve of these values, 8 to
    /// 19, touch an active button, because random places alone would often hit nothing. A 3 types
    /// only while a text field is in use; otherwise it falls through to the touch at a random
    /// place, like 4 to 7.
    /// </summary>
    void Do()
    {
        Pointer pointer = play.World.Pointer;
        var place = new Vector2(chance.Range(0, (int)Canvas.Width), chance.Range(0, (int)Canvas.Height));
        switch (chance.Range(0, 20))
        {
            case 0:
                Note("back");
                play.World.PressBack();
                break;
            case 1:
                pointer.Move(place);
                pointer.Wheel(chance.Range(-5, 6));
                break;
            case 2:
                Note($"drag {pointer.Place} {place}");
                // The drag begins where the pointer was left. The steps in between let the game
                // see press, movement and release at different times.
                pointer.Press(pointer.Place);
                play.Step(Pace);
                pointer.Move(place);
                play.Step(Pace);
                pointer.Release();
                break;
            case 3 when play.World.Typing is { } field:
                field.Type(chance.Range(0, 2) == 0 ? "Kiki" : "7");
                field.Press(EditKey.Enter);
                break;
            case < 8:
                Touch(place);
                break;
            default:
                Button[] buttons = ButtonsOf(play.World.Root);
                SceneObject button = buttons[chance.Range(0, buttons.Length)].Object;
                Note($"\"{button.GetBelow<Label>().FirstOrDefault()?.Text}\"");
                Touch(button.BoxOnCanvas().Centre);
                break;
        }
        play.Step(Pace);
    }

    /// <summary>
    /// The pointer stays down for one fixed step, so that the game sees the press before the
    /// release.
    /// </summary>
    void Touch(Vector2 place)
    {
        Note($"touch {place}");
        play.World.Pointer.Press(place);
        play.Step(play.World.FixedStep);
        play.World.Pointer.Release();
    }

    void TouchLast(SceneObject window) => Touch(ButtonsOf(window)[^1].Object.BoxOnCanvas().Centre);

    /// <summary>At home the back key asks whether to end the game. A battle asks before it is given up.</summary>
    void GoHome()
    {
        for (int i = 0; i < MostBacks; i++)
        {
            // Both are read before the input, because the back key also closes the question about
            // quitting. At home, the first back opens that question and the second closes it; only
            // then, with no message box left, has the monkey arrived. In a battle, the question is
            // answered with its last button, since another back wouldn't give the battle up.
            bool isBattle = GameManager.Instance.GetCurrentGameType() != eGameType.Stage, isHome = AsksToQuit;
            if (SystemPopupManager.IsShow())
                TouchLast(CanvasLayer.Get(eCanvasLayer.SystemPopups));
            else if (isBattle && MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SimpleConfirm))
                TouchLast(MessageBoxManager.Instance.GetCurrentMessageBoxObject()!);
            else
                play.World.PressBack();
            play.Step(BackPace);
            if (isHome && !isBattle && !MessageBoxManager.Instance.IsActiveMessageBox())
                return;
        }
        Assert.Fail($"Stuck in {MessageBoxManager.Instance.GetCurrentMessageBoxType()} of {GameManager.Instance.GetCurrentGameType()}, {MainMenu.Instance.GetCurrentMenu()} after: {string.Join("; ", deeds)}");
    }

    void Note(string deed)
    {
        deeds.Enqueue(deed);
        // Keeps the last 30 notes. A touched button makes two, its caption and its place.
        if (deeds.Count > 30)
            deeds.Dequeue();
    }
}

using System.Collections;
using static Vellicor.Protocol.eStageMode;

namespace Vellicor.Game;

/// <summary>
/// The pictures behind the battles: three side by side, of which the middle one is seen. On the way to another stage they slide,
/// then they are named anew.
/// </summary>
public sealed partial class GameManager
{
    /// <param name="Name">The pictures are numbered from 1.</param>
    readonly record struct PictureSet(string Name, int Count)
    {
        /// <summary>Before the first picture comes the last one, and after the last one the first.</summary>
        public int Wrap(int index) => index < 0 ? Count - 1 : index >= Count ? 0 : index;

        public string this[int index] => $"{Name}{Wrap(index) + 1}";
    }

    const int ObjectsOfTheme = 3;

    static readonly PictureSet
        forestPictures = new("bg", 7), icePictures = new("w", 7), hellfirePictures = new("hellfire", 5),
        dungeonPictures = new("infinitydungeonbg", 14), minePictures = new("mine", 3);

    static readonly string[] envLists = ["", "forest", "forest", "desert", "swamp", "winter", "rock area", "winter", "island"];

    int curBgIndex, changedBGCount;
    eStageMode currentBGMode;

    /// <summary>A main screen stands round the battle. Headless battles have none, so nothing is written on it.</summary>
    internal bool hasScreen { get; private set; }

    public string bgLeft { get; private set; } = "";
    public string bgCurrent { get; private set; } = "";
    public string bgRight { get; private set; } = "";

    /// <summary>How far the pictures have slid, in widths of one: from 0 to −1 on the way forward, to 1 on the way back.</summary>
    public float bgShift { get; private set; }

    /// <summary>The object that stands before the middle picture, in the light of its place, such as "forest/2/bg1"; empty for none.</summary>
    public string bgEnvironment { get; private set; } = "";

    [StartUp(StartStep.Game, StartOrder.Battlefield)]
    static void ShowField() => Instance.InitBG();

    /// <summary>Lays out the battlefield on the main screen.</summary>
    public void InitBG()
    {
        hasScreen = true;
        BattleField.Instance.Object.SetActive(true);
        SetBGSprite(0);
    }

    /// <summary>Shows one picture alone, for a battle at a place of its own.</summary>
    public void SetBGSprite(string name) => bgLeft = bgCurrent = bgRight = name;

    public void SetBGSprite(int index) => curBgIndex = Show(PicturesOf(GetCurrentBGMode()), index);

    /// <summary>Newer servers show the ladder that is being climbed; on the others the pictures take turns.</summary>
    public eStageMode GetCurrentBGMode() => DataManager.CanOpenNewContent() ? currentStageMode : currentBGMode;

    /// <summary>Whoever comes back to the ladder finds other pictures; the first time they stay.</summary>
    public void SetNextBGMode()
    {
        if (++changedBGCount < 2)
            return;
        currentBGMode = currentBGMode >= Hellfire ? Forest : currentBGMode + 1;
        SetBGSprite(0);
    }

    public void ChangeBG(int index, bool next) => StartRoutine(coChangeBG(index, next));

    public IEnumerator coChangeBG(int index, bool next) => coSlide(next, 1f / gameSpeed, () =>
    {
        SetBGSprite(index);
        ActiveRandomEnv((eBGTheme)index);
    });

    public void AllEnvDeactive() => bgEnvironment = "";

    /// <summary>Sets one of the theme's objects before the picture. A game that saves strength goes without.</summary>
    public void ActiveRandomEnv(eBGTheme theme)
    {
        AllEnvDeactive();
        bool isWanted = hasScreen && !SystemUtil.Instance.IsPowerSavingMode() && GameOption.GetOptionValue(eOptionType.GameGraphics) != 0;
        if (isWanted && theme is > eBGTheme.None and <= eBGTheme.Island)
            bgEnvironment = $"{envLists[(int)theme]}/{World.VisualRandom.Range(0, ObjectsOfTheme) + 1}/{bgCurrent}";
    }

    static PictureSet PicturesOf(eStageMode mode) => mode switch { Forest => forestPictures, IceKingdom => icePictures, _ => hellfirePictures };

    /// <returns>The index within the set.</returns>
    int Show(PictureSet pictures, int index)
    {
        index = pictures.Wrap(index);
        (bgLeft, bgCurrent, bgRight) = (pictures[index - 1], pictures[index], pictures[index + 1]);
        return index;
    }

    /// <summary>The battle goes on when the new place has been seen for a moment.</summary>
    IEnumerator coSlide(bool next, float duration, Action arrive)
    {
        for (float time = 0f; time < duration; time += FrameTime)
        {
            bgShift = (next ? -1f : 1f) * Easings.InOut(time / duration);
            yield return null;
        }
        bgShift = 0f;
        arrive();
        yield return Wait.Seconds(duration);
        UnpauseForBattle();
    }
}

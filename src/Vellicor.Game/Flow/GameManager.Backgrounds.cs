using System.Collections;
using static Vellicor.Protocol.eStageMode;

namespace Vellicor.Game;

/// <summary>
/// The background pictures of the battles. Three pictures are placed side by side, and the middle one is visible. Between two stages they slide by the
/// width of a picture.
/// </summary>
public sealed partial class GameManager
{
    /// <summary>The numbered pictures of a ladder or a kind of dungeon.</summary>
    /// <param name="Name">The beginning of the pictures' names. A number from 1 on follows, as in "bg1".</param>
    readonly record struct PictureSet(string Name, int Count)
    {
        /// <summary>Returns the last index instead of a negative one, and 0 instead of an index beyond the last picture.</summary>
        public int WrapIndex(int index)
        {
            if (index < 0)
                return Count - 1;

            return index >= Count ? 0 : index;
        }

        public string this[int index] => $"{Name}{WrapIndex(index) + 1}";
    }

    const int ForegroundsPerTheme = 3;

    static readonly PictureSet
        forestPictures = new("bg", 7), icePictures = new("w", 7), hellfirePictures = new("hellfire", 5),
        dungeonPictures = new("infinitydungeonbg", 14), minePictures = new("mine", 3);

    /// <summary>
    /// For each <see cref="eBGTheme"/>, the folder with the pictures of objects in front of the background, such as trees. Similar themes share a folder.
    /// </summary>
    static readonly string[] foregroundFolders = ["", "forest", "forest", "desert", "swamp", "winter", "rock area", "winter", "island"];

    int ladderBackgroundIndex;

    /// <summary>Whether the party has returned to the stages at least once, after another battle or a rebirth.</summary>
    bool hasReturnedToStages;

    eStageMode backgroundRegion;

    /// <summary>Whether the game has a main screen. Some tests run battles without any screen, and such battles must not try to update it.</summary>
    internal bool hasScreen { get; private set; }

    public string bgLeft { get; private set; } = "";
    public string bgCurrent { get; private set; } = "";
    public string bgRight { get; private set; } = "";

    /// <summary>How far the pictures have slid, in widths of a picture: from 0 to −1 on the way forward, and from 0 to 1 on the way back.</summary>
    public float bgShift { get; private set; }

    /// <summary>
    /// The picture of an object, such as a tree, that stands in front of the background <see cref="bgCurrent"/>. For example "forest/2/bg1"; empty for none.
    /// </summary>
    public string foregroundPicture { get; private set; } = "";

    [StartUp(StartStep.Game, StartOrder.Battlefield)]
    static void ShowField() => Instance.InitBG();

    /// <summary>Shows the battlefield on the main screen.</summary>
    public void InitBG()
    {
        hasScreen = true;
        BattleField.Instance.Object.SetActive(true);
        ShowBackground(index: 0);
    }

    /// <summary>Shows a single picture that doesn't slide, for a battle away from the ladder.</summary>
    public void ShowBackground(string name) => bgLeft = bgCurrent = bgRight = name;

    /// <summary>Shows a picture of the ladder.</summary>
    /// <param name="index">The index of the picture. After the last picture the first one follows, and −1 stands for the last picture.</param>
    public void ShowBackground(int index) => ladderBackgroundIndex = ShowPicture(GetPictures(GetBackgroundRegion()), index);

    /// <summary>
    /// The region whose background pictures are shown: forest, ice kingdom or hellfire. On most main servers the party only fights in the forest, but the
    /// pictures of all three regions are shown in turn.
    /// </summary>
    public eStageMode GetBackgroundRegion() => DataManager.CanOpenNewContent() ? currentLadder : backgroundRegion;

    /// <summary>
    /// Changes to the background pictures of the next region: from the forest to the ice kingdom, then to hellfire, then back to the forest.
    /// </summary>
    public void ChangeBackgroundRegion()
    {
        backgroundRegion = backgroundRegion switch
        {
            Forest => IceKingdom,
            IceKingdom => Hellfire,
            _ => Forest,
        };
        ShowBackground(index: 0);
    }

    /// <summary>Slides another background picture of the stages into view.</summary>
    /// <param name="toRight">Whether the new picture comes from the right. Otherwise it comes from the left.</param>
    public void SlideToBackground(int index, bool toRight) => StartRoutine(coSlideToBackground(index, toRight));

    public IEnumerator coSlideToBackground(int index, bool toRight) => coSlideToNextPicture(toRight, 1f / gameSpeed, () =>
    {
        ShowBackground(index);
        ShowRandomForeground((eBGTheme)index);
    });

    void HideForeground() => foregroundPicture = "";

    /// <summary>Shows a random object of the theme in front of the background, unless the game saves power or the player has chosen simple graphics.</summary>
    public void ShowRandomForeground(eBGTheme theme)
    {
        const int lowGraphics = 0;
        HideForeground();
        bool isForegroundWanted = hasScreen && !PowerSavingManager.Instance.IsPowerSavingMode()
            && GameOption.GetOptionValue(eOptionType.GameGraphics) != lowGraphics;
        bool hasThemeForegrounds = theme is > eBGTheme.None and <= eBGTheme.Island;
        if (!isForegroundWanted || !hasThemeForegrounds)
            return;
        string folder = foregroundFolders[(int)theme];
        int number = World.VisualRandom.Range(0, ForegroundsPerTheme) + 1;
        string background = bgCurrent;    // each object has a picture for each background
        foregroundPicture = $"{folder}/{number}/{background}";
    }

    static PictureSet GetPictures(eStageMode region) => region switch { Forest => forestPictures, IceKingdom => icePictures, _ => hellfirePictures };

    /// <summary>Shows a picture of a set, with the previous picture on its left and the next picture on its right.</summary>
    /// <returns>The index of the picture within the set.</returns>
    int ShowPicture(PictureSet pictures, int index)
    {
        index = pictures.WrapIndex(index);
        bgLeft = pictures[index - 1];
        bgCurrent = pictures[index];
        bgRight = pictures[index + 1];
        return index;
    }

    /// <summary>Slides to the picture on the right or left, and lets the next battle begin after a short break.</summary>
    /// <param name="toRight">Whether to slide to the picture on the right.</param>
    /// <param name="showNewPicture">Called at the end of the slide. Makes the new picture the middle one of the three pictures.</param>
    IEnumerator coSlideToNextPicture(bool toRight, float duration, Action showNewPicture)
    {
        const float left = -1f, right = 1f;
        float directionOfPictures = toRight ? left : right;
        for (float elapsed = 0f; elapsed < duration; elapsed += FrameTime)
        {
            bgShift = directionOfPictures * Easings.InOut(elapsed / duration);
            yield return null;
        }
        bgShift = 0f;
        showNewPicture();
        float breakBeforeBattle = duration;
        yield return Wait.Seconds(breakBeforeBattle);
        LetUnitsActIfReady();
    }
}

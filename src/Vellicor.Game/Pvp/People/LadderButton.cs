namespace Vellicor.Game;

/// <summary>A button of a player's profile that selects a stage ladder. The profile shows the highest stage that the player has cleared there.</summary>
public sealed class LadderButton : Component
{
    public const float Size = 56f;

    /// <summary>The icons of the ladders, in the order of <see cref="eStageMode"/>.</summary>
    static readonly string[] icons = ["foresticon", "iceicon", "hellicon"];

    KitButton button = null!;    // assigned by Build
    eStageMode ladder;

    public bool IsSelected() => button.IsChosen;

    /// <summary>The stage ladder that the player has selected last in a profile, such as the Forest. A setting stores it.</summary>
    public static eStageMode SelectedLadder => (eStageMode)Math.Clamp(World.Current.Settings.GetInt(SelectedLadderKey), 0, icons.Length - 1);

    static string SelectedLadderKey => $"{Util.GetServerKey()}StageMode";

    public void SetSelected(bool isSelected, bool showToolTip)
    {
        button.IsChosen = isSelected;
        if (!isSelected)
            return;
        World.Settings.SetInt(SelectedLadderKey, (int)ladder);
        if (showToolTip)
            ToolTip.Instance.Show(Object, Util.GetLadderTitle(ladder));
    }

    public static LadderButton Build(SceneObject parent, float x, float y, eStageMode ladder, Action<LadderButton> onClicked)
    {
        KitButton button = Kit.SquareButton(parent, new Rect(x, y, Size, Size), "", onClicked: null);
        button.Icon!.SetPicture(Util.GetAtlas(eAtlasType.UIIcon), icons[(int)ladder]);
        LadderButton ladderButton = button.Object.AddComponent<LadderButton>();
        ladderButton.button = button;
        ladderButton.ladder = ladder;
        button.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            onClicked(ladderButton);
        };
        return ladderButton;
    }
}

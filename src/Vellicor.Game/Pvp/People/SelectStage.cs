namespace Vellicor.Game;

/// <summary>A button of the profile that selects a ladder, of which the profile then shows the highest cleared stage. The choice is stored.</summary>
public sealed class SelectStage : Component
{
    public const float Size = 56f;

    /// <summary>The icons of the ladders, in the order of <see cref="eStageMode"/>.</summary>
    static readonly string[] icons = ["foresticon", "iceicon", "hellicon"];

    KitButton button = null!;    // assigned by Build
    eStageMode stageMode;

    public bool IsSelected() => button.IsChosen;

    /// <summary>The region that the player has selected last to see how many stages somebody has cleared there: Forest, Ice Kingdom or Hellfire.</summary>
    public static eStageMode Selected => (eStageMode)Math.Clamp(World.Current.Settings.GetInt(SelectedStageModeKey), 0, icons.Length - 1);

    static string SelectedStageModeKey => $"{Util.GetServerKey()}StageMode";

    public void SetSelected(bool selected, bool showToolTip)
    {
        button.IsChosen = selected;
        if (!selected)
            return;
        World.Settings.SetInt(SelectedStageModeKey, (int)stageMode);
        if (showToolTip)
            ToolTip.Instance.Show(Object, Util.GetLadderTitle(stageMode));
    }

    public static SelectStage Build(SceneObject parent, float x, float y, eStageMode stageMode, Action<SelectStage> clicked)
    {
        KitButton button = Kit.SquareButton(parent, new Rect(x, y, Size, Size), "", clicked: null);
        button.Icon!.SetPicture(Util.GetAtlas(eAtlasType.UIIcon), icons[(int)stageMode]);
        SelectStage selector = button.Object.AddComponent<SelectStage>();
        selector.button = button;
        selector.stageMode = stageMode;
        button.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            clicked(selector);
        };
        return selector;
    }
}

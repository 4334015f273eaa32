/*
 * Builds a touchable boss icon whose picture stays empty until Init gives it a stage, which picks
 * the picture and is named in the toast shown at a touch.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>Marks a stage of the forest at which a dragon waits.</summary>
public sealed class StageSpotBossItem : Component
{
    const float Size = 56f;

    Sprite icon = null!;    // bound by Build
    int stage;

    [Template(eGamePrefabType.UI, nameof(StageSpotBossItem))]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(StageSpotBossItem));
        StageSpotBossItem spot = root.AddComponent<StageSpotBossItem>();
        // With y going down, the area spans -28 to 28 across and -56 to 0 in height, so the button
        // stands centred on the object's origin.
        KitButton button = Kit.SquareButton(root, new Rect(-Size / 2f, -Size, Size, Size), "", spot.OnClick_ToolTip, "portrait frame");
        spot.icon = button.Icon!;
        (spot.icon.Size, spot.icon.Object.LocalPosition) = (new Vector2(Size - 10f), new Vector3(5f, 5f, 0f));
        return root;
    }

    public void Init(int stage)
    {
        this.stage = stage;
        // Every boss but Ancientdragon, whatever its kind, gets "boss2".
        icon.SetPicture(Util.GetAtlas(eAtlasType.UIIcon), UnitManager.Instance.GetStageBoss(stage) == eUnitID.Ancientdragon ? "boss1" : "boss2");
    }

    public void OnClick_ToolTip() =>
        WorldMap.Instance.HandleTouch(() => Toast.ShowTranslated(Locale.Text("{0} 스테이지 드래곤 보스", stage.ToNumberFormat())));
}

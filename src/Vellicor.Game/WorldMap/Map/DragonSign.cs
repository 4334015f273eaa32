using System.Numerics;

namespace Vellicor.Game;

/// <summary>A sign on the forest's path at a stage on which a dragon waits.</summary>
public sealed class DragonSign : Component
{
    const float Size = 56f;

    /// <summary>The space between the dragon's picture and the sign's edge.</summary>
    const float Margin = 5f;

    Sprite icon = null!;    // assigned by Build
    int stage;

    /// <summary>The sign's area on the land, with y going down.</summary>
    internal Rect BoundsOnLand => new(Object.X - Size / 2f, Object.Y - Size, Size, Size);

    [Template(eGamePrefabType.UI, nameof(DragonSign))]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(DragonSign));
        DragonSign sign = root.AddComponent<DragonSign>();
        KitButton button = Kit.SquareButton(root, new Rect(-Size / 2f, -Size, Size, Size), "", sign.OnClick_Sign, "portrait frame");
        sign.icon = button.Icon!;
        sign.icon.Size = new Vector2(Size - 2f * Margin);
        sign.icon.Object.LocalPosition = new Vector3(Margin, Margin, 0f);
        return root;
    }

    public void Init(int stage)
    {
        this.stage = stage;
        bool isAncientDragon = UnitManager.Instance.GetStageBoss(stage) == eUnitID.Ancientdragon;
        icon.SetPicture(Util.GetAtlas(eAtlasType.UIIcon), isAncientDragon ? "boss1" : "boss2");
    }

    public void OnClick_Sign() =>
        WorldMap.Instance.RunIfTouchable(() => Toast.ShowTranslated(Locale.Text("{0} 스테이지 드래곤 보스", stage.ToNumberFormat())));
}

/*
 * Shows a skill's icon on a plate: Build creates the object with an empty icon, and Init sets the
 * picture.
 */
namespace Vellicor.Game;

/// <summary>A skill that waits to be cast.</summary>
public sealed class HeroSkillReadyItem : Component
{
    const float Size = 64f, Inset = 7f;

    Sprite icon = null!;    // bound by Build

    [Template(eGamePrefabType.UI, nameof(HeroSkillReadyItem))]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(HeroSkillReadyItem));
        HeroSkillReadyItem item = root.AddComponent<HeroSkillReadyItem>();
        var box = new Rect(0f, 0f, Size, Size);
        Kit.NineSlice(root, box, "skill queued");
        // The negative inset shrinks the box: 64 - 2 * 7 leaves an icon of 50.
        item.icon = Kit.Icon(root, box.Expand(-Inset), atlas: null, "");
        return root;
    }

    /// <summary>
    /// Sets atlas and icon together, so a later call can show another skill.
    /// </summary>
    public void Init(SkillData skill) => icon.SetPicture(skill.GetAtlas(), skill.GetIcon());
}

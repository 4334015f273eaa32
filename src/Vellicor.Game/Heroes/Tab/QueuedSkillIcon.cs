namespace Vellicor.Game;

/// <summary>The icon of a skill that the shown hero is casting, or will cast next.</summary>
public sealed class QueuedSkillIcon : Component
{
    const float Size = 64f;
    const float IconInset = 7f;

    Sprite icon = null!;    // assigned by Build

    [Template(eGamePrefabType.UI, nameof(QueuedSkillIcon))]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(QueuedSkillIcon));
        QueuedSkillIcon queuedIcon = root.AddComponent<QueuedSkillIcon>();
        var box = new Rect(0f, 0f, Size, Size);
        Kit.NineSlice(root, box, "skill queued");
        queuedIcon.icon = Kit.Icon(root, box.Expand(-IconInset), atlas: null, "");
        return root;
    }

    public void Init(SkillData skill) => icon.SetPicture(skill.atlas, skill.icon);
}

using System.Numerics;

namespace Vellicor.Game;

/// <summary>Explains by a picture whom a skill with a radius hits.</summary>
public sealed class DamageRadius : Component
{
    const float Height = 264f, Radius = 112f, TargetSize = 64f, EnemySize = 44f;

    static readonly Color hit = Theme.Gold.WithOpacity(0.22f), spared = Color.White.WithOpacity(0.35f);

    /// <summary>From the target; those beyond the radius are spared.</summary>
    static readonly Vector2[] enemies = [new(-70f, -34f), new(66f, -48f), new(48f, 62f), new(-188f, 50f), new(184f, -10f)];

    [Window(eMessageBoxType.DamageRadius)]
    public static SceneObject Build() => Kit.Window<DamageRadius>("데미지 반경", (_, body) =>
    {
        Rect box = body.TakeHeight(Height);
        SceneObject picture = Kit.Container(body.Object, "picture", box);
        Kit.NineSlice(picture, new Rect(0f, 0f, box.Width, box.Height), "well");
        SceneObject target = Kit.Container(picture, "target", new Rect(box.Width / 2f, box.Height / 2f, 0f, 0f));
        Kit.NineSlice(target, Around(default, 2f * Radius), "round").Color = hit;
        foreach (Vector2 place in enemies)
        {
            Sprite enemy = Kit.Icon(target, Around(place, EnemySize), "skull");
            enemy.IsGrey = place.Length() > Radius;
            enemy.Color = enemy.IsGrey ? spared : Color.White;
        }
        Kit.Icon(target, Around(default, TargetSize), "target");
        body.TranslatedLabel("타겟 주위의 원 안에 있는 적도 함께 데미지를 입습니다.");
        body.MainButton("확인", MessageBoxManager.Instance.OnClick_Confirm);
    });

    static Rect Around(Vector2 middle, float size) => new(middle.X - size / 2f, middle.Y - size / 2f, size, size);
}

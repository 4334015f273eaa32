using System.Numerics;

namespace Vellicor.Game;

/// <summary>A window that shows with a drawing which enemies a skill with a damage radius hits.</summary>
public sealed class DamageRadius : Component
{
    const float DrawingHeight = 264f;

    /// <summary>The damage radius in the drawing, in canvas units.</summary>
    const float Radius = 112f;

    const float TargetSize = 64f;
    const float EnemySize = 44f;

    static readonly Color radiusColor = Theme.Gold.WithOpacity(0.22f);
    static readonly Color outsideEnemyColor = Color.White.WithOpacity(0.35f);

    /// <summary>Where the drawn enemies stand, relative to the skill's target. The last two are outside the radius.</summary>
    static readonly Vector2[] enemyPositions = [new(-70f, -34f), new(66f, -48f), new(48f, 62f), new(-188f, 50f), new(184f, -10f)];

    [Window(eWindowType.DamageRadius)]
    public static SceneObject Build() => Kit.Window<DamageRadius>("데미지 반경", (_, body) =>
    {
        BuildDrawing(body.Object, body.ReserveBox(DrawingHeight));
        body.TranslatedLabel("타겟 주위의 원 안에 있는 적도 함께 데미지를 입습니다.");
        body.MainButton("확인", WindowManager.Instance.OnClick_Confirm);
    });

    static void BuildDrawing(SceneObject parent, Rect box)
    {
        SceneObject drawing = Kit.Container(parent, "picture", box);
        Kit.NineSlice(drawing, new Rect(0f, 0f, box.Width, box.Height), "well");

        SceneObject target = Kit.Container(drawing, "target", new Rect(box.Width / 2f, box.Height / 2f, 0f, 0f));
        Kit.NineSlice(target, GetSquareAround(Vector2.Zero, 2f * Radius), "round").Color = radiusColor;
        foreach (Vector2 position in enemyPositions)
        {
            bool isOutside = position.Length() > Radius;
            Sprite enemy = Kit.Icon(target, GetSquareAround(position, EnemySize), "skull");
            enemy.IsGrey = isOutside;
            enemy.Color = isOutside ? outsideEnemyColor : Color.White;
        }
        Kit.Icon(target, GetSquareAround(Vector2.Zero, TargetSize), "target");
    }

    static Rect GetSquareAround(Vector2 centre, float size) => new(centre.X - size / 2f, centre.Y - size / 2f, size, size);
}

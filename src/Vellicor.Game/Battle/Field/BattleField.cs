namespace Vellicor.Game;

/// <summary>
/// Contains the views that draw a battle, from back to front: background, effects on the ground, figures, projectiles, health bars and numbers. The views read
/// the battle's state in each frame, so a battle that isn't shown takes no time for drawing.
/// </summary>
public sealed class BattleField : SingletonComponent<BattleField>
{
    /// <summary>The height of the canvas in field units.</summary>
    const float FieldHeight = 13.4f;

    static SceneObject Build()
    {
        UIManager screen = UIManager.Instance;
        var root = new SceneObject(nameof(BattleField), CanvasLayer.Get(eCanvasLayer.Battlefield)) { DrawOrder = -1 };
        root.AddComponent<BattleField>();
        root.AddComponent<BackgroundView>();

        Camera camera = screen.GetMainCamera();
        camera.PictureScale = FieldHeight / Canvas.Height;
        new SceneObject("ground effects", camera.Object).AddComponent<BulletsView>();
        new SceneObject("units", camera.Object).AddComponent<UnitsView>().Camera = camera;
        new SceneObject("effects", camera.Object).AddComponent<BulletsView>().IsInFront = true;

        new SceneObject("health", screen.UnitLabelContainer).AddComponent<HPBarsView>().Camera = camera;
        new SceneObject("numbers", screen.DamageNumberContainer).AddComponent<CombatTextsView>().Camera = camera;
        StageSign.Build(screen.StageLabel);
        PauseSign.Build();
        return root;
    }
}

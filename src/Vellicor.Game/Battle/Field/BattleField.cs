namespace Vellicor.Game;

/// <summary>
/// All that is seen of a battle, from back to front: the picture, ground effects, figures, projectiles, health bars, numbers, coins.
/// Each is drawn from the battle's own state, so a battle that nobody watches pays nothing for it.
/// </summary>
public sealed class BattleField : SingletonMono_Destroyable<BattleField>
{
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

        new SceneObject("health", screen.battleUI_UnitContainer).AddComponent<HPBarsView>().Camera = camera;
        new SceneObject("numbers", screen.uiEffectContainer).AddComponent<CombatTextsView>().Camera = camera;
        StageSign.Build(screen.stage);
        return root;
    }
}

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
        var root = new SceneObject(nameof(BattleField), CanvasLayer.Get(eCanvasLayer.Battlefield)) { Order = -1 };
        root.Add<BattleField>();
        root.Add<BackgroundView>();

        Camera camera = screen.GetMainCamera();
        camera.PictureScale = FieldHeight / Canvas.Height;
        new SceneObject("ground effects", camera.Object).Add<BulletsView>();
        new SceneObject("units", camera.Object).Add<UnitsView>().Camera = camera;
        new SceneObject("effects", camera.Object).Add<BulletsView>().IsInFront = true;

        new SceneObject("health", screen.battleUI_UnitContainer).Add<HPBarsView>().Camera = camera;
        new SceneObject("numbers", screen.uiEffectContainer).Add<CombatTextsView>().Camera = camera;
        StageSign.Build(screen.stage);
        return root;
    }
}

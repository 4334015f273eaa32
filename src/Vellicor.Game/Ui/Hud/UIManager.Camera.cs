using System.Numerics;

namespace Vellicor.Game;

/// <summary>The camera of the battlefield. Its field lies below <see cref="GetMainCamera"/>'s object.</summary>
public sealed partial class UIManager
{
    const float NormalSize = 6.7f, NormalShift = 0.2f, WideSize = 11f, WideShift = -2.44f;

    Camera? mainCamera;

    public Camera GetMainCamera() => mainCamera ??= new SceneObject("Camera", CanvasLayer.Get(eCanvasLayer.Battlefield)).AddComponent<Camera>();

    /// <summary>The usual battle: two teams.</summary>
    public void ResetEnvironment() => SetVisibleArea(NormalSize, NormalShift);

    /// <summary>Four teams and a dungeon's inhabitants.</summary>
    public void SetEnvironmentToWorldMapDungeon() => SetVisibleArea(WideSize, WideShift);

    public void SetEnvironmentToGuildBattle() => SetVisibleArea(WideSize, WideShift);

    public void SetMainCameraSize(float size) => GetMainCamera().OrthographicSize = size;

    void SetVisibleArea(float size, float y)
    {
        SetMainCameraSize(size);
        GetMainCamera().Centre = new Vector2(0f, y);
    }
}

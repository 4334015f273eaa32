using System.Numerics;

namespace Vellicor.Game;

/// <summary>The camera that shows the battlefield. Units and projectiles are children of the camera's scene object.</summary>
public sealed partial class UIManager
{
    const float NormalSize = 6.7f, NormalShift = 0.2f, WideSize = 11f, WideShift = -2.44f;

    Camera? mainCamera;

    public Camera GetMainCamera() => mainCamera ??= new SceneObject("Camera", CanvasLayer.Get(eCanvasLayer.Battlefield)).AddComponent<Camera>();

    /// <summary>Shows the part of the battlefield that two teams need, as in most battles.</summary>
    public void ShowUsualBattlefield() => SetVisibleArea(NormalSize, NormalShift);

    /// <summary>Shows a larger part of the battlefield, for large battles.</summary>
    public void ShowWideBattlefield() => SetVisibleArea(WideSize, WideShift);

    public void SetMainCameraSize(float size) => GetMainCamera().OrthographicSize = size;

    void SetVisibleArea(float size, float y)
    {
        SetMainCameraSize(size);
        GetMainCamera().Centre = new Vector2(0f, y);
    }
}

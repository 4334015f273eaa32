using System.Numerics;

namespace Vellicor.Game;

/// <summary>Shows the worker who fetches materials, and above his head the item that he carries. Nothing is shown while he is at home.</summary>
sealed class WorkerFigure : Component
{
    const float Size = 0.5f;

    /// <summary>The size of the carried item's picture, and the distance between the picture's upper edge and the worker's feet.</summary>
    const float ItemSize = 30f, ItemHeight = 84f;

    const string WalkingClip = "Villager/Worker/walk", StandingClip = "Villager/Worker/attack";

    ForestWorker worker = null!;    // assigned by Build
    MapFigure figure = null!;
    Sprite carriedItem = null!;

    /// <summary>The parent of the worker's figure and the carried item. It is inactive while the worker is at home.</summary>
    SceneObject body = null!;

    public static void Build(SceneObject container, ForestWorker worker)
    {
        var root = new SceneObject("worker", container);
        WorkerFigure workerFigure = root.AddComponent<WorkerFigure>();
        workerFigure.worker = worker;
        workerFigure.body = new SceneObject("body", root);
        workerFigure.figure = MapFigure.Build(workerFigure.body, default, WalkingClip, Size, looksLeft: false, onClicked: null);
        workerFigure.carriedItem = Kit.Icon(workerFigure.body, new Rect(-ItemSize / 2f, -ItemHeight, ItemSize, ItemSize), atlas: null, "");
    }

    protected override void OnFrame()
    {
        body.SetActive(!worker.IsAtHome);
        if (worker.IsAtHome)
            return;
        Vector3 position = Vector3.Lerp(worker.previousPos, worker.pos, World.InterpolationRatio);
        MapScroll.PlaceOnLand(Object, position);
        Object.DrawOrder = MapFigure.GetDrawOrder(position);

        float movedX = worker.pos.X - worker.previousPos.X;
        if (movedX != 0f)
            figure.LooksLeft = movedX < 0f;
        figure.ClipName = worker.IsWalking ? WalkingClip : StandingClip;
        carriedItem.SetPicture(worker.carriedItem?.GetAtlas(), worker.carriedItem?.GetSprite() ?? "");
    }
}

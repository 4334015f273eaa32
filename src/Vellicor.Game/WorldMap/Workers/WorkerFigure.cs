using System.Numerics;

namespace Vellicor.Game;

/// <summary>Shows the worker on his way, and over his head what he brings.</summary>
sealed class WorkerFigure : Component
{
    const float Size = 0.5f, LoadSize = 30f, LoadHeight = 84f;
    const string Walking = "Villager/Worker/walk", Standing = "Villager/Worker/attack";

    WorldMapNPC worker = null!;    // bound by Build
    MapFigure figure = null!;
    Sprite load = null!;
    SceneObject body = null!;

    public static void Build(SceneObject place, WorldMapNPC worker)
    {
        var root = new SceneObject("worker", place);
        WorkerFigure shown = root.AddComponent<WorkerFigure>();
        shown.worker = worker;
        shown.body = new SceneObject("body", root);
        shown.figure = MapFigure.Build(shown.body, default, Walking, Size, looksLeft: false, clicked: null);
        shown.load = Kit.Icon(shown.body, new Rect(-LoadSize / 2f, -LoadHeight, LoadSize, LoadSize), atlas: null, "");
    }

    protected override void OnFrame()
    {
        body.SetActive(!worker.IsAtHome);
        if (worker.IsAtHome)
            return;
        Vector3 place = Vector3.Lerp(worker.previousPos, worker.pos, World.InterpolationRatio);
        float way = worker.pos.X - worker.previousPos.X;
        if (way != 0f)
            figure.LooksLeft = way < 0f;
        figure.ClipName = worker.IsWalking ? Walking : Standing;
        load.SetPicture(worker.carriedItem?.GetAtlas(), worker.carriedItem?.GetSprite() ?? "");
        MapScroll.PlaceOnLand(Object, place);
        Object.DrawOrder = MapFigure.GetDrawOrder(place);
    }
}

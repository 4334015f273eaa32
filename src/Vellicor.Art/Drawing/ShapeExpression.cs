using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// A shape as text, whose numbers may depend on variables:
/// <list type="bullet">
/// <item>"x,y x,y! x,y": a smooth line through points, where "!" makes a corner</item>
/// <item>"e(x,y,radiusX,radiusY)": an ellipse</item>
/// <item>"r(left,top,width,height,radius)": a box with rounded corners</item>
/// <item>"band3(...)": the line in brackets, 3 wide</item>
/// <item>"limb3(x,y x,y x,y)": an arm or a leg through its three joints, 3 wide</item>
/// <item>"taper(x,y,radius,x,y,radius)": a straight shape with round ends of different size</item>
/// </list>
/// </summary>
sealed class ShapeExpression
{
    readonly Func<SketchVariables, SKPath> createPath;

    ShapeExpression(bool isConstant, Func<SketchVariables, SKPath> createPath)
    {
        this.createPath = createPath;
        if (!isConstant)
            return;
        ConstantPath = createPath(new SketchVariables());
        ComputeBoundsForAllThreads(ConstantPath);
    }

    /// <summary>
    /// Lets Skia compute and store the bounds of a path now. Otherwise Skia does so when the bounds are first read, and two threads must not do that at the
    /// same time.
    /// </summary>
    static void ComputeBoundsForAllThreads(SKPath path) => _ = path.Bounds;

    /// <summary>The path of a shape without variables, which is created only once, or null when the shape has variables.</summary>
    public SKPath? ConstantPath { get; }

    public SKPath Evaluate(SketchVariables variables) => ConstantPath ?? createPath(variables);

    /// <param name="isClosed">Whether a line through points ends where it began.</param>
    public static ShapeExpression Read(SketchReader reader, bool isClosed)
    {
        reader.SkipSpaces();
        if (reader.TryReadPrefix("e("))
            return ReadShapeOfNumbers(reader, numberCount: 4, CreateEllipse);
        if (reader.TryReadPrefix("r("))
            return ReadShapeOfNumbers(reader, numberCount: 5, CreateRoundedBox);
        if (reader.TryReadPrefix("taper("))
            return ReadShapeOfNumbers(reader, numberCount: 6, CreateTaper);
        if (reader.TryReadPrefix("band"))
            return ReadBand(reader);
        if (reader.TryReadPrefix("limb"))
            return ReadLimb(reader);

        PointsExpression points = PointsExpression.Read(reader);
        return new(isConstant: points.AreConstant, variables => Paths.CreateCurve(points.Evaluate(variables), points.IsCorner, isClosed));
    }

    static ShapeExpression ReadBand(SketchReader reader)
    {
        float width = reader.ReadNumber();
        reader.Expect('(');
        ShapeExpression line = Read(reader, isClosed: false);
        reader.Expect(')');
        return new(isConstant: line.ConstantPath is not null, variables => Paths.CreateBand(line.Evaluate(variables), width));
    }

    static ShapeExpression ReadLimb(SketchReader reader)
    {
        float width = reader.ReadNumber();
        reader.Expect('(');
        PointsExpression joints = PointsExpression.Read(reader);
        reader.Expect(')');
        return new(isConstant: joints.AreConstant, variables => Paths.CreateBentBand(joints.Evaluate(variables), width));
    }

    /// <summary>Reads a shape that is described by numbers between commas, up to the closing bracket.</summary>
    static ShapeExpression ReadShapeOfNumbers(SketchReader reader, int numberCount, Func<float[], SKPath> createPath)
    {
        var numbers = new NumberExpression[numberCount];
        for (int i = 0; i < numberCount; i++)
        {
            numbers[i] = NumberExpression.Read(reader);
            bool isLast = i == numberCount - 1;
            reader.Expect(isLast ? ')' : ',');
        }
        bool isConstant = numbers.All(number => number.IsConstant);
        return new(isConstant, variables => createPath(Array.ConvertAll(numbers, number => number.Evaluate(variables))));
    }

    static SKPath CreateEllipse(float[] numbers) =>
        Paths.CreateOval(centerX: numbers[0], centerY: numbers[1], radiusX: numbers[2], radiusY: numbers[3]);

    static SKPath CreateRoundedBox(float[] numbers) =>
        Paths.CreateBox(left: numbers[0], top: numbers[1], width: numbers[2], height: numbers[3], radius: numbers[4]);

    static SKPath CreateTaper(float[] numbers)
    {
        var start = new SKPoint(numbers[0], numbers[1]);
        var end = new SKPoint(numbers[3], numbers[4]);
        return Paths.CreateTaper(start, startRadius: numbers[2], end, endRadius: numbers[5]);
    }
}

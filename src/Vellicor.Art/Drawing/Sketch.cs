namespace Vellicor.Art;

/// <summary>
/// The parts of an <see cref="InkDrawing"/> as text. Numbers and colours may be variables, so that one sketch draws many poses and colourings.
/// A part stands on its own line, or between "|":
/// <code>
/// steel 2.2: -3,-5! 0,-37! 3,-5! [steel-28 line1.3: 0,-6 0,-31] *glow5
/// </code>
/// <list type="bullet">
/// <item>Before the colon stand its colour (<see cref="ColorExpression"/>), and, if they differ from the usual, its shade depth and line width.</item>
/// <item>After the colon stands its outline (<see cref="ShapeExpression"/>).</item>
/// <item>Details in brackets are clipped to the part: "[red: ...]" is a filled shape, "[red line1.3: ...]" a line,
/// "[red if angry: ...]" is only drawn while the variable "angry" isn't 0, and "[eye x,y r3 yellow]" is an eye.</item>
/// <item>"*glow" gives a halo, "*glow7=red" a wider one in red. "*bare" leaves the part out of the thick ink outline.</item>
/// </list>
/// Blocks contain parts and other blocks:
/// <list type="bullet">
/// <item>"at(x,y rot 30 scale 1.2) {...}" moves, rotates by degrees, and scales</item>
/// <item>"each x y in 1 2 3 4 {...}" draws the block for x = 1 and y = 2, then for x = 3 and y = 4</item>
/// <item>"if crown {...}" and "if !crown {...}" draw the block while the variable "crown" isn't 0, or is 0</item>
/// <item>"far {...}" draws the block on the far side of a body, where colours marked with "~" are darker</item>
/// <item>"use weapon/sword main=red" draws another sketch and sets its colour variables</item>
/// </list>
/// </summary>
sealed partial class Sketch
{
    /// <summary>
    /// How much darker a colour marked with "~" becomes on the far side of a body: on everything that stands between the braces of "far {...}".
    /// </summary>
    const float FarSideDarkness = 0.2f;

    readonly List<Action<InkDrawing, SketchVariables>> steps = [];

    public Sketch(string text) : this(new SketchReader(text))
    {
    }

    /// <summary>Reads the parts and blocks of a sketch from its text, up to the end of the text or to the "}" at the end of a block.</summary>
    Sketch(SketchReader reader)
    {
        reader.SkipToNextPart();
        while (reader.Current is not ('\0' or '}'))
        {
            steps.Add(ReadStep(reader));
            reader.SkipToNextPart();
        }
    }

    public void AddTo(InkDrawing drawing, SketchVariables variables)
    {
        foreach (Action<InkDrawing, SketchVariables> step in steps)
            step(drawing, variables);
    }

    static Action<InkDrawing, SketchVariables> ReadStep(SketchReader reader)
    {
        if (reader.TryReadPrefix("at("))
            return ReadTransformedBlock(reader);
        if (reader.TryReadWord("each"))
            return ReadRepeatedBlock(reader);
        if (reader.TryReadWord("if"))
            return ReadConditionalBlock(reader);
        if (reader.TryReadWord("use"))
            return ReadUseOfSketch(reader);
        if (reader.TryReadWord("far"))
            return ReadFarSideBlock(reader);
        return ReadPart(reader);
    }

    static Sketch ReadBlock(SketchReader reader)
    {
        reader.SkipSpaces();
        reader.Expect('{');
        var block = new Sketch(reader);
        reader.Expect('}');
        return block;
    }

    static Action<InkDrawing, SketchVariables> ReadTransformedBlock(SketchReader reader)
    {
        NumberExpression x = NumberExpression.Read(reader);
        reader.Expect(',');
        NumberExpression y = NumberExpression.Read(reader);
        reader.SkipSpaces();

        NumberExpression rotation = reader.TryReadWord("rot") ? NumberExpression.Read(reader) : 0f;
        reader.SkipSpaces();

        NumberExpression scaleX = 1f;
        NumberExpression scaleY = 1f;
        if (reader.TryReadWord("scale"))
        {
            scaleX = NumberExpression.Read(reader);
            scaleY = reader.TryRead(',') ? NumberExpression.Read(reader) : scaleX;
        }
        reader.Expect(')');

        Sketch block = ReadBlock(reader);
        return (drawing, variables) => drawing.AddTransformed(
            () => block.AddTo(drawing, variables),
            x.Evaluate(variables), y.Evaluate(variables), rotation.Evaluate(variables), scaleX.Evaluate(variables), scaleY.Evaluate(variables));
    }

    static Action<InkDrawing, SketchVariables> ReadRepeatedBlock(SketchReader reader)
    {
        List<string> variableNames = ReadNamesUntilIn(reader);
        List<NumberExpression> values = ReadNumbersUntilBlock(reader);
        NumberExpression[][] rounds = [.. values.Chunk(variableNames.Count)];
        Sketch block = ReadBlock(reader);
        return (drawing, outerVariables) =>
        {
            var blockVariables = new SketchVariables(outerVariables);
            foreach (NumberExpression[] valuesOfRound in rounds)
            {
                for (int i = 0; i < variableNames.Count; i++)
                    blockVariables.Set(variableNames[i], valuesOfRound[i].Evaluate(outerVariables));
                block.AddTo(drawing, blockVariables);
            }
        };
    }

    /// <summary>Reads the names of the variables in "each x y in 1 2 3 4 {...}", up to the word "in".</summary>
    static List<string> ReadNamesUntilIn(SketchReader reader)
    {
        var names = new List<string>();
        while (!reader.TryReadWord("in"))
        {
            names.Add(reader.ReadName());
            reader.SkipSpaces();
        }
        return names;
    }

    /// <summary>Reads the numbers in "each x y in 1 2 3 4 {...}", up to the "{" with which the block begins.</summary>
    static List<NumberExpression> ReadNumbersUntilBlock(SketchReader reader)
    {
        var numbers = new List<NumberExpression>();
        while (reader.Current != '{')
        {
            numbers.Add(NumberExpression.Read(reader));
            reader.SkipSpaces();
        }
        return numbers;
    }

    static Action<InkDrawing, SketchVariables> ReadConditionalBlock(SketchReader reader)
    {
        Func<SketchVariables, bool> condition = ReadCondition(reader);
        Sketch block = ReadBlock(reader);
        return (drawing, variables) =>
        {
            if (condition(variables))
                block.AddTo(drawing, variables);
        };
    }

    /// <summary>Reads a condition: "crown" is true if the variable "crown" has a number other than 0, and "!crown" is true if it hasn't.</summary>
    static Func<SketchVariables, bool> ReadCondition(SketchReader reader)
    {
        bool isNegated = reader.TryRead('!');
        string name = reader.ReadName();
        return variables =>
        {
            bool isSet = variables.FindNumber(name) is not (null or 0f);
            return isSet != isNegated;
        };
    }

    static Action<InkDrawing, SketchVariables> ReadFarSideBlock(SketchReader reader)
    {
        Sketch block = ReadBlock(reader);
        return (drawing, variables) => block.AddTo(drawing, new SketchVariables(variables) { FarSideDarkness = FarSideDarkness });
    }

    static Action<InkDrawing, SketchVariables> ReadUseOfSketch(SketchReader reader)
    {
        string sketchName = reader.ReadPath();
        reader.SkipSpaces();
        var colors = new List<(string Name, ColorExpression Color)>();
        while (char.IsAsciiLetter(reader.Current))
        {
            string colorName = reader.ReadName();
            reader.Expect('=');
            colors.Add((colorName, ColorExpression.Read(reader)));
            reader.SkipSpaces();
        }
        return (drawing, variables) =>
        {
            var sketchVariables = new SketchVariables(variables);
            foreach ((string name, ColorExpression color) in colors)
                sketchVariables.Set(name, color.Evaluate(variables));
            SketchBook.Find(sketchName).AddTo(drawing, sketchVariables);
        };
    }
}

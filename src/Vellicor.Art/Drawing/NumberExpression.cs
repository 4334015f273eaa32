/*
 * Turns text into a number or a delayed computation by recursive descent, with one method for each
 * level of precedence. Parts without variables or functions are folded while reading; the rest
 * become nested closures that are run again with the variables of each evaluation.
 */
namespace Vellicor.Art;

/// <summary>A number in the text of a sketch: "12", or "-27+3*flap" with a variable. It may contain brackets, and sin(x) and cos(x) of degrees.</summary>
readonly struct NumberExpression
{
    /// <summary>
    /// Holds the value only if compute is null; otherwise it stays 0 and must not be used.
    /// </summary>
    readonly float constant;
    readonly Func<SketchVariables, float>? compute;    // null for a constant

    NumberExpression(float constant) => this.constant = constant;
    NumberExpression(Func<SketchVariables, float> compute) => this.compute = compute;

    /// <summary>Whether the value is already known, without any variables.</summary>
    public bool IsConstant => compute is null;

    public float Evaluate(SketchVariables variables) => compute is null ? constant : compute(variables);

    public static implicit operator NumberExpression(float number) => new(number);

    /// <summary>
    /// Combines from left to right, so "10-4-3" gives (10-4)-3 = 3. It stops at the first character
    /// that is neither plus nor minus and leaves that to the caller, such as a closing bracket.
    /// </summary>
    public static NumberExpression Read(SketchReader reader)
    {
        NumberExpression sum = ReadProduct(reader);
        while (true)
        {
            if (reader.TryRead('+'))
                sum = Combine(sum, ReadProduct(reader), (left, right) => left + right);
            else if (reader.TryRead('-'))
                sum = Combine(sum, ReadProduct(reader), (left, right) => left - right);
            else
                return sum;
        }
    }

    /// <summary>
    /// Runs before the sum continues, so in "2+3*4" the 3*4 is complete before the 2 is added.
    /// </summary>
    static NumberExpression ReadProduct(SketchReader reader)
    {
        NumberExpression product = ReadFactor(reader);
        while (reader.TryRead('*'))
            product = Combine(product, ReadFactor(reader), (left, right) => left * right);
        return product;
    }

    static NumberExpression ReadFactor(SketchReader reader)
    {
        // Calls itself, so repeated signs work: "--5" gives 5.
        if (reader.TryRead('-'))
            return Negate(ReadFactor(reader));
        if (reader.TryRead('('))
            return ReadToClosingBracket(reader);
        if (!char.IsAsciiLetter(reader.Current))
            return reader.ReadNumber();

        string name = reader.ReadName();
        if (reader.TryRead('('))
            return ReadFunction(name, reader);
        // Captures the name, not a value, so one expression can give different results for
        // different variables.
        return new NumberExpression(variables => variables.GetNumber(name));
    }

    /// <summary>
    /// The constant 0 lets Combine fold a negated constant, so "-27" remains a constant.
    /// </summary>
    static NumberExpression Negate(NumberExpression expression) => Combine(0f, expression, (zero, value) => zero - value);

    static NumberExpression ReadToClosingBracket(SketchReader reader)
    {
        NumberExpression content = Read(reader);
        reader.Expect(')');
        return content;
    }

    static NumberExpression ReadFunction(string name, SketchReader reader)
    {
        NumberExpression degrees = ReadToClosingBracket(reader);
        // The function is chosen while reading, so an unknown name fails here and not at
        // evaluation.
        Func<float, float> function = name switch
        {
            "sin" => MathF.Sin,
            "cos" => MathF.Cos,
            _ => throw reader.CreateError($"no function {name}"),
        };
        // This is never folded: "cos(0)" isn't constant, although its angle is.
        return new NumberExpression(variables => function(degrees.Evaluate(variables) * MathF.PI / 180f));
    }

    /// <summary>
    /// Combines two numbers with an operation, such as an addition. If both are already known, the result is computed at once.
    /// </summary>
    static NumberExpression Combine(NumberExpression left, NumberExpression right, Func<float, float, float> compute)
    {
        if (left.IsConstant && right.IsConstant)
            return compute(left.constant, right.constant);
        return new NumberExpression(variables => compute(left.Evaluate(variables), right.Evaluate(variables)));
    }
}

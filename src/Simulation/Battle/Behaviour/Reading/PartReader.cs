using System.Collections;
using System.Reflection;
using System.Text.Json;
using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.Reading;

/// <summary>Fills in what a file says about the parts of a graph.</summary>
internal sealed class PartReader(string file, GraphClasses classes, Graph graph, Blackboard blackboard)
{
    private const char VariableMark = '$';

    public GraphException Fault(string place, string fault) => new(file, place, fault);

    public JsonElement.ObjectEnumerator ReadFields(JsonElement json, string place) =>
        json.ValueKind == JsonValueKind.Object
            ? json.EnumerateObject()
            : throw Fault(place, $"Write {{ ... }} instead of {json.GetRawText()}.");

    public JsonElement.ArrayEnumerator ReadList(JsonElement json, string place) =>
        json.ValueKind == JsonValueKind.Array
            ? json.EnumerateArray()
            : throw Fault(place, $"Write [ ... ] instead of {json.GetRawText()}.");

    /// <summary>Reads { "Name": content }.</summary>
    public JsonProperty ReadEntry(JsonElement json, string place)
    {
        if (json.ValueKind != JsonValueKind.Object || json.GetPropertyCount() != 1)
            throw Fault(place, $"Write {{ \"Name\": ... }} instead of {json.GetRawText()}.");
        return json.EnumerateObject().First();
    }

    /// <summary>Reads { "Name of a task": { its fields } }.</summary>
    public GraphTask ReadTask(JsonElement json, Type kind, string place)
    {
        var entry = ReadEntry(json, place);
        if (classes.Find(entry.Name, kind) is not { } type)
            throw Fault(place, $"There is no {kind.Name} {entry.Name}.");
        var task = (GraphTask)Activator.CreateInstance(type)!;
        task.AttachTo(graph);
        Fill(task, entry.Value, $"{place} > {entry.Name}");
        return task;
    }

    public void Fill(object part, JsonElement fields, string place)
    {
        foreach (var field in ReadFields(fields, place))
            Fill(part, field, place);
    }

    /// <summary>Fills in one field: a parameter, a list, or anything that has a public setter.</summary>
    public void Fill(object part, JsonProperty field, string place)
    {
        var property = part.GetType().GetProperty(
            field.Name, BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase);
        switch (property?.GetValue(part))
        {
            case BoundParameter parameter:
                Fill(parameter, field.Value, place);
                break;
            case IList list when property.PropertyType.IsGenericType:
                foreach (var item in ReadList(field.Value, place))
                    list.Add(ReadValue(item, property.PropertyType.GenericTypeArguments[0], place));
                break;
            default:
                if (property?.GetSetMethod() is null)
                    throw Fault(place, $"It has no field {field.Name}.");
                property.SetValue(part, ReadValue(field.Value, property.PropertyType, place));
                break;
        }
    }

    public object? ReadValue(JsonElement json, Type type, string place)
    {
        if (type.IsAssignableTo(typeof(GraphTask)))
            return ReadTask(json, type, place);
        if (classes.FindReader(type) is { } read)
            return ReadPlainValue(json, read, place);
        var part = Activator.CreateInstance(type)!;
        if (part is BoundParameter parameter)
            Fill(parameter, json, place);
        else
            Fill(part, json, place);
        return part;
    }

    private object? ReadPlainValue(JsonElement json, Func<JsonElement, object?> read, string place)
    {
        try
        {
            return read(json);
        }
        catch (Exception exception)
            when (exception is FormatException or InvalidOperationException or ArgumentException
                or IndexOutOfRangeException)
        {
            throw Fault(place, $"{json.GetRawText()} does not fit here.");
        }
    }

    private void Fill(BoundParameter parameter, JsonElement json, string place)
    {
        var text = json.ValueKind == JsonValueKind.String ? json.GetString()! : "";
        if (text.StartsWith(VariableMark))
            Bind(parameter, text[1..], place);
        else if (classes.FindReader(parameter.ValueType) is { } read)
            parameter.BoxedValue = ReadPlainValue(json, read, place);
        else
            throw Fault(place, $"{json.GetRawText()} must be a variable.");
    }

    private void Bind(BoundParameter parameter, string name, string place)
    {
        parameter.Name = name;
        if (parameter.IsNone || parameter.ResolveReference(blackboard))
            return;

        var isMissing = blackboard.GetVariable(name) is null;
        throw Fault(place, isMissing ? $"There is no variable {name}." : $"The variable {name} is of another type.");
    }
}

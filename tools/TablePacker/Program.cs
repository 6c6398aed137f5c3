using Hexbond.Simulation.Data;
using Hexbond.TablePacker;

if (args.Length < 2)
{
    Console.Error.WriteLine("Usage: TablePacker FOLDER SOURCE...   packs each source into FOLDER");
    return 1;
}

var folder = args[0];
Directory.CreateDirectory(folder);
var allPacked = true;
List<ColumnDataRow> rows = [];
foreach (var source in args[1..])
{
    var name = Path.GetFileNameWithoutExtension(source);
    var table = PackedTable.Pack(name, File.ReadAllText(source));
    rows.AddRange(table.Rows);

    // The build shows lines of this form as its own errors.
    foreach (var fault in table.Faults)
        Console.WriteLine($"{source}({fault.Line},{fault.Cell}): error TABLE: {fault.Message}");
    if (table.Faults.Count == 0)
        File.WriteAllBytes(Path.Combine(folder, name + ".bytes"), table.Bytes);
    else
        allPacked = false;
}

File.WriteAllText(Path.Combine(folder, "PreloadConfig.bytes"), new PreloadLists(rows).ToJson());
return allPacked ? 0 : 1;

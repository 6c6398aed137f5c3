using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace Hexbond.Simulation.Tests.FloatingPoint;

/// <summary>Lists the members of a compiled assembly that have to do with floating point, as "Type.Member".</summary>
internal sealed class FloatScanner(PEReader file)
{
    private static readonly FloatTypes Types = new();

    private readonly MetadataReader _reader = file.GetMetadataReader();

    public IEnumerable<string> Members()
    {
        foreach (var handle in _reader.FieldDefinitions)
        {
            var field = _reader.GetFieldDefinition(handle);
            if (!IsMadeByCompiler(field.GetDeclaringType()) && field.DecodeSignature(Types, null))
                yield return Name(field.GetDeclaringType(), field.Name);
        }

        foreach (var handle in _reader.MethodDefinitions)
        {
            var method = _reader.GetMethodDefinition(handle);
            if (FloatTypes.Holds(method.DecodeSignature(Types, null)) || HasFloatsInside(method))
                yield return Name(method.GetDeclaringType(), method.Name);
        }
    }

    private bool HasFloatsInside(MethodDefinition method)
    {
        if (method.RelativeVirtualAddress == 0)
            return false;

        var body = file.GetMethodBody(method.RelativeVirtualAddress);
        if (!body.LocalSignature.IsNil
            && _reader.GetStandaloneSignature(body.LocalSignature).DecodeLocalSignature(Types, null).Contains(true))
            return true;

        return Instructions.Read(body.GetILReader()).Any(instruction =>
            Instructions.WorksOnFloats(instruction.Code)
            || (instruction.Token is { } token && Uses(MetadataTokens.EntityHandle(token))));
    }

    /// <summary>Whether a called method, a touched field or a named type has floats in its signature.</summary>
    private bool Uses(EntityHandle handle) => handle.Kind switch
    {
        HandleKind.MethodDefinition => FloatTypes.Holds(
            _reader.GetMethodDefinition((MethodDefinitionHandle)handle).DecodeSignature(Types, null)),
        HandleKind.FieldDefinition =>
            _reader.GetFieldDefinition((FieldDefinitionHandle)handle).DecodeSignature(Types, null),
        HandleKind.MemberReference => UsesMember(_reader.GetMemberReference((MemberReferenceHandle)handle)),
        HandleKind.MethodSpecification => UsesMethod(_reader.GetMethodSpecification((MethodSpecificationHandle)handle)),
        HandleKind.TypeReference => Types.GetTypeFromReference(_reader, (TypeReferenceHandle)handle, 0),
        HandleKind.TypeSpecification =>
            Types.GetTypeFromSpecification(_reader, null, (TypeSpecificationHandle)handle, 0),
        _ => false,
    };

    private bool UsesMember(MemberReference member) => Uses(member.Parent) || member.GetKind() switch
    {
        MemberReferenceKind.Field => member.DecodeFieldSignature(Types, null),
        _ => FloatTypes.Holds(member.DecodeMethodSignature(Types, null)),
    };

    private bool UsesMethod(MethodSpecification method) =>
        Uses(method.Method) || method.DecodeSignature(Types, null).Contains(true);

    // It keeps the variables of lambdas and iterators there, and their methods are looked through as well.
    private bool IsMadeByCompiler(TypeDefinitionHandle type) =>
        _reader.GetString(_reader.GetTypeDefinition(type).Name).StartsWith('<');

    /// <summary>Names what the compiler made of lambdas, iterators and properties after what was written.</summary>
    private string Name(TypeDefinitionHandle typeHandle, StringHandle memberHandle)
    {
        var member = _reader.GetString(memberHandle);
        var type = _reader.GetTypeDefinition(typeHandle);
        while (_reader.GetString(type.Name) is ['<', ..] name)
        {
            if (Written(name) is { Length: > 0 } method)
                member = method;
            type = _reader.GetTypeDefinition(type.GetDeclaringType());
        }

        return $"{_reader.GetString(type.Name)}.{Written(member)}";
    }

    private static string Written(string name)
    {
        if (name.StartsWith('<'))
            return name[1..name.IndexOf('>')];
        return name.StartsWith("get_") || name.StartsWith("set_") ? name[4..] : name;
    }
}

//! texture _NormalTex

// A piece with the glint of a light on its relief. Glint.ToCornerValues packs the light.
vec4 Pixel()
{
    vec4 color = Picture(uv) * tint;
    vec3 normal = normalize(texture(_NormalTex, spriteUv).rgb * 2.0 - 1.0);
    vec3 lightDir = valuesB.xyz * 2.0 - 1.0;
    float intensity = valuesA.a * 4.0;
    float shininess = valuesB.a * 8.0;

    // The light hangs low over the board, so the slope that faces it shines and the flat middle keeps its colour.
    vec3 toLight = normalize(vec3(-lightDir.xy, 0.45 + lightDir.z));
    float facing = max(dot(normal, normalize(toLight + vec3(0, 0, 1))), 0.0);
    vec3 glint = min(valuesA.rgb * intensity * pow(facing, 1.0 + shininess * 14.0), 1.0);
    return vec4(color.rgb + glint * (color.a - color.rgb * 0.7), color.a);
}

//! color _Color 1 1 1 1
//! keyword UI_GRAYSCALE
//! float _UseUIGrayscale 0
//! float _GrayscaleStrength 1
//! texture _RampTex

// Pictures of the interface that mix with what lies below in other ways, or show their greys through a ramp of colours.
vec4 Pixel()
{
    vec4 color = Picture(uv) * tint * vec4(_Color.rgb * _Color.a, _Color.a);
#ifdef UI_GRAYSCALE
    float grey = dot(color.rgb, vec3(0.299, 0.587, 0.114)) / max(color.a, 0.001);
    // The ends of the ramp lie in the middle of its first and last pixel. Greys jump at edges, so the level is not left to their slope.
    vec3 ramped = textureLod(_RampTex, vec2(mix(0.5, 255.5, grey) / 256.0, 0.5), 0.0).rgb;
    color.rgb = mix(color.rgb, ramped * color.a, _GrayscaleStrength);
#endif
    return color;
}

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
    if (color.a > 0.0)
    {
        float grey = dot(color.rgb / color.a, vec3(0.299, 0.587, 0.114));
        // The ends of the ramp lie in the middle of its first and last pixel.
        vec3 ramped = texture(_RampTex, vec2(mix(0.5, 255.5, grey) / 256.0, 0.5)).rgb;
        color.rgb = mix(color.rgb, ramped * color.a, _GrayscaleStrength);
    }
#endif
    return color;
}

/**
 * Types the PathKit calls that the outliner is built on. Operations, joins and caps are unknown,
 * so callers take them from the loaded kit and pass them back without looking inside; paths come
 * from the kit too.
 */
declare module 'pathkit-wasm/bin/pathkit.js' {
  export interface SkPath {
    transform(...matrix: number[]): SkPath
    stroke(pen: {width: number; join: unknown; cap: unknown}): SkPath
    simplify(): SkPath
    op(other: SkPath, operation: unknown): SkPath
    copy(): SkPath
    /** Verb and numbers: 0 move, 1 line, 2 quadratic, 3 conic (its weight last), 4 cubic, 5 close. */
    toCmds(): number[][]
    delete(): void
  }
  export interface PathKit {
    FromSVGString(d: string): SkPath
    NewPath(): SkPath
    PathOp: {UNION: unknown; DIFFERENCE: unknown}
    StrokeJoin: {ROUND: unknown}
    StrokeCap: {ROUND: unknown}
  }
  export default function load(options: {wasmBinary: Uint8Array}): Promise<PathKit>
}

declare module '*/scripts/chromium.mjs' {
  export function findChromium(): string | undefined
  export function installChromium(): Promise<void>
}

declare module '*/scripts/run.mjs' {
  /** Where the built app of this edition lies. */
  export const webFolder: string
  export function buildPhone(
    folder: string,
    options?: {cwd?: string},
  ): Promise<{code: number; output: string}>
}

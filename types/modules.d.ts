/** Catalogues are compiled by the bundler. */
declare module '*.po' {
  import type {Messages} from '@lingui/core'

  export const messages: Messages
}

declare module 'react-native-web/dist/modules/usePressEvents/PressResponder' {
  interface PressConfig {
    delayPressStart?: number | null
    delayLongPress?: number | null
  }
  export default class PressResponder {
    configure(config: PressConfig): void
  }
}

/** A picture that comes with the app, as an image view takes it. */
declare module '*.png' {
  const source: number
  export default source
}
declare module '*.webp' {
  const source: number
  export default source
}

declare module '@react-native/normalize-colors' {
  export default function normalizeColor(color: unknown): number | null
}

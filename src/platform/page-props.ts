interface PageProps {
  /** Neither keys nor fingers reach the view and what is in it. */
  inert?: boolean
  /** A switch's knob while it is on. */
  activeThumbColor?: string
  dataSet?: Record<string, string>
}

/** Properties that only a browser's page knows; a phone does by itself what they are for. */
export const pageProps = (_props: PageProps): object => ({})

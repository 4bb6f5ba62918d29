/** What the picture shows (see the drawings), and what is written above it. */
export type Said = [scene: string, text: string]

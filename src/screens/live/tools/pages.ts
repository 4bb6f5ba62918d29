export type ToolPage =
  'tools' | 'hands' | 'invite' | 'battle' | 'poll' | 'goal' | 'words' | 'sounds'

export interface ToolPageProps {
  streamId: string
  /** What was to be done here is done. */
  onClose: () => void
}

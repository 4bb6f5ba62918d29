export interface ChatMessage {
  role: 'system' | 'user' | 'assistant'
  content: string
}

export interface Completion {
  text: string
  /** How many were made; 0 when nobody counted. */
  tokens: number
  tokPerSec: number | null
  /** It stopped because it had grown too long. */
  truncated: boolean
}

/** A language model in the phone's memory. */
export interface ModelHandle {
  gpu: boolean
  complete(
    messages: ChatMessage[],
    options: {maxTokens: number; onToken?: (piece: string) => void},
  ): Promise<Completion>
  stop(): Promise<void>
  release(): Promise<void>
}

/** Whether this build can run a language model. It has nothing that could, yet. */
export const runtime = (): {available: boolean; reason?: 'needs-update'} => ({
  available: false,
  reason: 'needs-update',
})

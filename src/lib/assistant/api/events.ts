const LINE_FEED = 10

/**
 * Reads a stream of events to its end. Only whole lines are turned into text, so that a letter whose
 * bytes come in two pieces stays whole on every engine; what no line feed ends is not read. `onSign` hears of every
 * piece, whatever it holds.
 */
export async function readEvents(
  body: ReadableStream<Uint8Array>,
  onEvent: (name: string, data: Record<string, unknown>) => void,
  onSign: () => void,
) {
  const reader = body.getReader()
  const decoder = new TextDecoder()
  const readLine = lineReader(onEvent)
  let rest: Uint8Array[] = []
  for (;;) {
    const {done, value} = await reader.read()
    if (done) return
    onSign()
    const end = value.lastIndexOf(LINE_FEED) + 1
    if (!end) {
      rest.push(value)
      continue
    }
    const lines = decoder.decode(joined([...rest, value.subarray(0, end)])).split('\n')
    for (const line of lines) readLine(line.trim())
    rest = end < value.length ? [value.slice(end)] : []
  }
}

function lineReader(onEvent: (name: string, data: Record<string, unknown>) => void) {
  let name = ''
  return (line: string) => {
    if (line.startsWith('event: ')) name = line.slice(7)
    if (!line.startsWith('data: ')) return
    const event = name
    name = ''
    let data: unknown
    try {
      data = JSON.parse(line.slice(6))
    } catch {
      return
    }
    if (event) onEvent(event, ((typeof data === 'object' && data) as Record<string, unknown>) || {})
  }
}

function joined(parts: Uint8Array[]): Uint8Array {
  if (parts.length === 1) return parts[0]!
  const all = new Uint8Array(parts.reduce((sum, part) => sum + part.length, 0))
  let at = 0
  for (const part of parts) {
    all.set(part, at)
    at += part.length
  }
  return all
}

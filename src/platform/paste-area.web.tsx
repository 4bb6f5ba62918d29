import {useEffect, useEffectEvent, useRef} from 'react'
import {type HostInstance, View} from 'react-native'
import type {PasteAreaProps} from './paste-area'

export type {PasteAreaProps} from './paste-area'

export function PasteArea({onPictures, children}: PasteAreaProps) {
  const area = useRef<HostInstance>(null)
  const paste = useEffectEvent((event: ClipboardEvent) => {
    const {clipboardData: pasted} = event
    const pictures = [...(pasted?.files ?? [])].filter(({type}) => type.startsWith('image/'))
    // Cells of a table come as words and as a picture of them.
    if (!pictures.length || pasted?.getData('text/plain')) return
    event.preventDefault()
    onPictures(pictures.map(URL.createObjectURL))
  })
  useEffect(() => {
    const view = area.current as unknown as HTMLElement
    const listen = (event: ClipboardEvent) => paste(event)
    view.addEventListener('paste', listen)
    return () => view.removeEventListener('paste', listen)
  }, [])
  return <View ref={area}>{children}</View>
}

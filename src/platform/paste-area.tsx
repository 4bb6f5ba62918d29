import {TextInputWrapper} from 'expo-paste-input'
import type {ReactNode} from 'react'

export interface PasteAreaProps {
  /** Hears the files of pasted pictures. Pasted words go into the field. */
  onPictures: (paths: readonly string[]) => void
  /** One text field, and nothing else. */
  children: ReactNode
}

/** Goes around a field that takes pictures, too. The phone's keyboard may offer some. */
export const PasteArea = ({onPictures, children}: PasteAreaProps) => (
  <TextInputWrapper
    onPaste={pasted => {
      if (pasted.type === 'images') onPictures(pasted.uris)
    }}
  >
    {children}
  </TextInputWrapper>
)

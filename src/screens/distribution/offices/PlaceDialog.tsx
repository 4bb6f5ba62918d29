/*
 * Asks for the name and commune of a place in a dialog and hands them, trimmed, to the `save` of
 * the caller. The outer component owns the sending, the failure text and the draft, while the
 * inner form owns what stands in the fields. Typing flows up into the draft just for a new place;
 * changes to an existing one stay inside the form. Closing the dialog clears the error, so an old
 * failure does not greet the next opening.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {DialogForm} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import {atoms as a} from '@/components/theme'
import {LONGEST_PLACE_NAME} from '@/lib/distribution/limits'
import {useSend} from '@/state/distribution/useSend'

interface Place {
  name: string
  commune: string
}

const NOTHING: Place = {name: '', commune: ''}

interface Props {
  control: Dialog.DialogControl
  title: string
  /** Of the button. */
  label: string
  /** Where the failure has no words of its own. */
  failed: string
  /** What is changed; nothing for a new one. */
  place?: {name: string; commune?: string}
  /** Gets both without the blanks around them. */
  save: (place: Place) => Promise<unknown>
}

/** Writes down what an office or a zone is called, and where it lies. */
export function PlaceDialog({control, place, failed, save, ...words}: Props) {
  // What was typed for a new one is there again when the dialog is.
  const [draft, setDraft] = useState(NOTHING)
  const {isBusy, error, setError, send} = useSend()
  const sendPlace = ({name, commune}: Place) => {
    const written = {name: name.trim(), commune: commune.trim()}
    // A name of blanks alone, such as '   ', is empty after trimming and nothing is sent. The
    // commune has no such check, so '' may reach `save`.
    if (!written.name) return
    send({
      act: () => save(written),
      failed,
      done() {
        // Without this the place just saved would stand in the fields again as the draft of the
        // next new one.
        setDraft(NOTHING)
        control.close()
      },
    })
  }
  return (
    <Dialog.Outer
      control={control}
      onClose={() => setError(undefined)}
      nativeOptions={{preventExpansion: true, preventDismiss: isBusy}}
    >
      <Dialog.Handle />
      <Form
        {...words}
        first={place ? {name: place.name, commune: place.commune ?? ''} : draft}
        onType={place ? undefined : setDraft}
        isBusy={isBusy}
        error={error}
        onSend={sendPlace}
      />
    </Dialog.Outer>
  )
}

interface FormProps extends Pick<Props, 'title' | 'label'> {
  first: Place
  onType?: (place: Place) => void
  isBusy: boolean
  error?: string
  onSend: (place: Place) => void
}

/**
 * `first` is read once, when the form mounts; a later change of it does not reach the fields.
 * `words` carries `error` along with the title and label.
 */
function Form({first, onType, isBusy, onSend, ...words}: FormProps) {
  const {t} = useLingui()
  const [place, setPlace] = useState(first)
  // `next` is worked out once and given to both states, so the draft above cannot lag a letter
  // behind the fields.
  const type = (change: Partial<Place>) => {
    const next = {...place, ...change}
    setPlace(next)
    onType?.(next)
  }
  const send = () => onSend(place)
  return (
    <DialogForm {...words} isBusy={isBusy} onSend={send}>
      <View style={a.gap_lg}>
        <Field
          testID="placeName"
          autoFocus
          label={t`Name`}
          value={place.name}
          maxLength={LONGEST_PLACE_NAME}
          autoCapitalize="words"
          editable={!isBusy}
          onChangeText={name => type({name})}
        />
        <Field
          testID="placeCommune"
          label={t`Commune`}
          optional
          value={place.commune}
          maxLength={LONGEST_PLACE_NAME}
          autoCapitalize="words"
          editable={!isBusy}
          returnKeyType="done"
          onSubmitEditing={send}
          onChangeText={commune => type({commune})}
        />
      </View>
    </DialogForm>
  )
}

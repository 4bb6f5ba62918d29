import {showAlert} from '@/platform/alert'

interface Question {
  title: string
  message?: string
  no: string
  yes: string
  isDestructive?: boolean
}

/**
 * "Are you sure?" of a new screen: asks by a system alert, and fulfils with the answer, so that one press
 * can't ask twice.
 */
export const askFirst = ({title, message, no, yes, isDestructive}: Question) =>
  new Promise<boolean>(answer => {
    showAlert(
      title,
      message,
      [
        {text: no, style: 'cancel', onPress: () => answer(false)},
        {
          text: yes,
          style: isDestructive ? 'destructive' : 'default',
          onPress: () => answer(true),
        },
      ],
      {cancelable: true, onDismiss: () => answer(false)},
    )
  })

/*
 * Shows toasts in two ways: one of each listed type drawn in place, and a row of buttons that
 * raise real ones. Those drawn in place get their type from a provider set up here, while the
 * buttons hand it to `Toast.show` as an option. The content of a raised toast is either a plain
 * string or an element built beforehand. One button goes through the older module, which takes an
 * icon name as its second argument.
 */
import type {ReactElement} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import * as Toast from '@/components/Toast'
import * as LegacyToast from '@/components/Toast/legacy'
import {atoms as a} from '@/components/theme'
import {Line} from './pieces'

const ACTION = 'Action'
const LONG =
  'This is a longer message to test how the toast handles multiple lines of text content.'

/** A toast drawn in place. */
export function DefaultToast({
  content,
  type = 'default',
}: {
  content: string
  type?: Toast.ToastType
}) {
  // Nothing raises this toast, so the provider that tells its parts their type has to be put
  // around them here.
  return (
    <Toast.ToastConfigProvider id="default-toast" type={type}>
      <Toast.Outer>
        <Toast.Icon icon={Globe} />
        <Toast.Text>{content}</Toast.Text>
      </Toast.Outer>
    </Toast.ToastConfigProvider>
  )
}

/**
 * Has no type of its own: the same element is shown as a success and as an error, depending on the
 * options given to `Toast.show`. The handler of its action is empty.
 */
const withAction = (text: string): ReactElement => (
  <Toast.Outer>
    <Toast.Icon icon={Globe} />
    <Toast.Text>{text}</Toast.Text>
    <Toast.Action label={ACTION} onPress={() => {}}>
      {ACTION}
    </Toast.Action>
  </Toast.Outer>
)
/**
 * Built once at load and used for each press, which works because a React element is not changed
 * by being shown.
 */
const ToastWithAction = withAction('This toast has an action button')
const LongToastWithAction = withAction(LONG)

/**
 * The name is the caption, part of the label and the React key, so it must not occur twice.
 * `duration` is in milliseconds: 6000 for six seconds.
 */
const buttons: [string, () => void][] = [
  ['Default', () => Toast.show("Hey I'm a toast!")],
  ['6 seconds', () => Toast.show('This toast will disappear after 6 seconds', {duration: 6000})],
  ['Long', () => Toast.show(LONG)],
  ['Success', () => Toast.show('Success! Yayyyyyyy :)', {type: 'success'})],
  ['Info', () => Toast.show("I'm providing info!", {type: 'info'})],
  ['Warning', () => Toast.show('This is a warning toast', {type: 'warning'})],
  ['Error', () => Toast.show('This is an error toast :(', {type: 'error'})],
  ['Success with action', () => Toast.show(ToastWithAction, {type: 'success'})],
  ['Error with action', () => Toast.show(ToastWithAction, {type: 'error'})],
  ['Long with action', () => Toast.show(LongToastWithAction)],
  [
    'Older API',
    () => LegacyToast.show('This is a test of the deprecated API', 'exclamation-circle'),
  ],
]

/**
 * Sets which toasts are drawn in place, and in what order. The annotation rejects an unknown type
 * but does not ask for a complete list, so a new type has to be added by hand.
 */
const types: Toast.ToastType[] = ['default', 'success', 'info', 'warning', 'error']

export function Toasts() {
  // The negative margin lets the toasts reach past the column by the width of `px_xl` on both
  // sides; the buttons below stay within it.
  return (
    <View style={a.gap_lg}>
      <View style={[a.gap_md, {marginHorizontal: -a.px_xl.paddingLeft}]}>
        {types.map(type => (
          <DefaultToast key={type} type={type} content={`A toast of the type “${type}”`} />
        ))}
      </View>
      <Line>
        {buttons.map(([name, show]) => (
          <Button key={name} label={`Toast: ${name}`} color="secondary" size="small" onPress={show}>
            <ButtonText>{name}</ButtonText>
          </Button>
        ))}
      </Line>
    </View>
  )
}

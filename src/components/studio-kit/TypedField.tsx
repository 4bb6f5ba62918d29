import {type ComponentProps, useState} from 'react'
import {Field} from './Field'

interface Props<Value>
  extends Omit<ComponentProps<typeof Field>, 'value' | 'onChange' | 'onChangeText'> {
  value: Value
  read: (typed: string) => Value
  write?: (value: Value) => string
  onChange: (value: Value) => void
}

/** A field for a figure. It keeps what is typed as it was typed, and hands on what it means. */
export function TypedField<Value>({value, read, write = String, onChange, ...field}: Props<Value>) {
  const [typed, setTyped] = useState(() => write(value))
  return (
    <Field
      {...field}
      value={read(typed) === value ? typed : write(value)}
      onChangeText={text => {
        setTyped(text)
        onChange(read(text))
      }}
    />
  )
}

import type {ReactNode} from 'react'
import * as Layout from '@/components/Layout'

interface Props {
  title: string
  /** What stands at the end of the header. */
  renderButton?: () => ReactNode
}

/** The older list screens' header: a way back, a title and perhaps a button. */
export const ViewHeader = ({title, renderButton}: Props) => (
  <Layout.Header.Outer>
    <Layout.Header.BackButton />
    <Layout.Header.Content>
      <Layout.Header.TitleText>{title}</Layout.Header.TitleText>
    </Layout.Header.Content>
    <Layout.Header.Slot>{renderButton?.()}</Layout.Header.Slot>
  </Layout.Header.Outer>
)

/** Adds rules to the browser's page, for what a phone does by itself. They weigh less than any view's own. */
export function addPageStyle(rules: string) {
  const style = document.createElement('style')
  style.textContent = rules
  document.head.prepend(style)
}

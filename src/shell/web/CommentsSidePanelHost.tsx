export const COMMENTS_PANEL_WIDTH = 0

/** For wide web pages, where comments would stand beside the post. They have no such panel by now. */
export const CommentsSidePanelHost = () => null

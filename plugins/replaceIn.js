/** Changes a file of the native template; running again on what it has written changes nothing more. */
module.exports = (before, after) => (project) => {
  const { contents } = project.modResults;
  if (!contents.includes(before) && !contents.includes(after)) {
    throw new Error(`The native template has changed: no ${before}`);
  }
  // A text may hold what it replaces.
  if (!contents.includes(after)) project.modResults.contents = contents.replace(before, () => after);
  return project;
};

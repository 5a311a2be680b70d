"""Starts a small checkout, in which a stand-in for CMake builds a stand-in for the game."""

import os
import pathlib
import shutil
import subprocess
import tempfile
import unittest

ROOT = pathlib.Path(__file__).resolve().parents[2]
SCRIPTS = {name: (ROOT / name).read_text() for name in ("play", "tools/build", "tools/setup")}
TOOLS = """bash cat chmod dirname env find flock grep id mkdir readlink realpath rm sed sh sha1sum
    sleep stat"""
CMAKE = """#!/usr/bin/env bash
if [ "$1" != --build ]; then
  echo configures >>configurations
  echo "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" >build/release/CMakeCache.txt
  echo >build/release/build.ninja
  exit
fi
[ ! -e fault ] || exit 1
echo begins >>log
echo "$CMAKE_BUILD_PARALLEL_LEVEL" >jobs
while [ -e wait ]; do sleep 0.01; done
mkdir -p build/release/package
cd build/release
[ -e package/manifest ] || (cd package && echo good >data && sha1sum data >manifest)
printf '#!/usr/bin/env bash\\necho "$PWD" "$@"\\ncat\\n' >island
chmod +x island
echo ends >>../../log
"""


class StartTest(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.folder = pathlib.Path(folder.name).resolve()
        self.checkout = self.folder / "checkout"
        for name, text in SCRIPTS.items():
            self.program(f"checkout/{name}", text)
        (self.checkout / "tools/packages").write_text("one-package\n")
        (self.checkout / "CMakePresets.json").touch()
        self.program("bin/cmake", CMAKE)
        self.program("bin/nproc", "#!/usr/bin/env bash\necho 1000000")
        for name in TOOLS.split():
            (self.folder / "bin" / name).symlink_to(shutil.which(name))

    def program(self, name, text):
        path = self.folder / name
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(text)
        path.chmod(0o755)

    def start(self, *command):
        return subprocess.Popen(
            command,
            cwd=self.folder,
            env={"PATH": str(self.folder / "bin")},
            stdin=subprocess.PIPE,
            stdout=subprocess.PIPE,
            stderr=subprocess.STDOUT,
            text=True,
        )

    def expect(self, status, *command):
        """Answers what it said."""
        process = self.start(*command)
        said, _ = process.communicate()
        self.assertEqual(status, process.returncode, said)
        return said

    def test_a_link_starts_the_game_where_the_player_stands(self):
        (self.folder / "link").symlink_to("checkout/play")
        said = self.expect(0, "./link", "--data", "my saves")
        self.assertEqual(f"{self.folder} --data my saves\n", said)

    def test_a_second_build_waits_for_the_first_but_not_for_its_game(self):
        (self.checkout / "wait").touch()
        first = self.start("checkout/play")
        while not (self.checkout / "log").exists():
            self.assertIsNone(first.poll())
        second = self.start("checkout/tools/build", "release")
        self.assertIn("Waiting", second.stdout.readline())
        (self.checkout / "wait").unlink()
        second.communicate()
        self.assertIsNone(first.poll(), "the game ended")
        first.communicate()
        self.assertEqual("begins\nends\n" * 2, (self.checkout / "log").read_text())

    def test_what_cannot_be_written_is_played_as_it_is(self):
        self.checkout.chmod(0o555)
        self.assertRegex(self.expect(1, "checkout/play"), f"^.*{self.checkout} belongs to .*\n$")
        self.checkout.chmod(0o755)
        self.expect(0, "checkout/play")
        (self.checkout / "build/release/package").chmod(0o555)
        said = self.expect(0, "checkout/play", "--help")
        self.assertRegex(said, f"all of {self.checkout}/build with .*\n{self.folder} --help")
        self.assertEqual("begins\nends\n", (self.checkout / "log").read_text())

    def test_a_full_disk_keeps_nobody_from_a_finished_game(self):
        full = ("bash", "-c", "trap '' XFSZ; ulimit -f 0; checkout/play")
        self.assertIn("is full", self.expect(1, *full))
        self.expect(0, "checkout/play")
        self.assertRegex(self.expect(0, *full), f"is full.*\n{self.folder}\n$")

    def test_read_only_objects_and_dangling_links_are_built_over(self):
        self.expect(0, "checkout/play")
        (self.checkout / "build/release/object").touch(0o444)
        (self.checkout / "build/release/link").symlink_to("nowhere")
        self.assertEqual(f"{self.folder}\n", self.expect(0, "checkout/play"))

    def test_a_build_is_configured_once_and_when_its_presets_change(self):
        self.expect(0, "checkout/play")
        self.expect(0, "checkout/play")
        configurations = self.checkout / "configurations"
        self.assertEqual("configures\n", configurations.read_text())
        (self.checkout / "CMakePresets.json").touch()
        self.expect(0, "checkout/play")
        self.assertEqual("configures\n" * 2, configurations.read_text())

    def test_many_cores_start_no_more_jobs_than_fit_into_memory_unless_told(self):
        self.expect(0, "checkout/play")
        jobs = self.checkout / "jobs"
        self.assertIn(int(jobs.read_text()), range(1, 100000))
        self.expect(0, "env", "CMAKE_BUILD_PARALLEL_LEVEL=200000", "checkout/play")
        self.assertEqual("200000\n", jobs.read_text())

    def test_a_damaged_package_is_made_anew(self):
        self.expect(0, "checkout/play")
        data = self.checkout / "build/release/package/data"
        for damage in (lambda: data.write_text("goof\n"), data.unlink):
            damage()
            self.expect(0, "checkout/play")
            self.assertEqual("good\n", data.read_text())

    def test_packages_are_named_when_they_may_be_missing(self):
        self.assertNotIn("one-package", self.expect(0, "checkout/play"))
        (self.checkout / "fault").touch()
        self.assertIn("one-package", self.expect(1, "checkout/play"), "without apt")
        self.program("bin/dpkg-query", "#!/usr/bin/env bash\nexit 1")
        self.program("bin/apt-get", "#!/usr/bin/env bash\necho installs")
        # There is no sudo; it refuses; apt-get does nothing and says it did, as after Ctrl-C.
        for sudo in (None, "exit 1", '"$@"'):
            if sudo:
                self.program("bin/sudo", f"#!/usr/bin/env bash\n{sudo}\n")
            said = self.expect(1, "checkout/play")
            self.assertRegex(said, "(?s)as root.*apt-get install.* one-package", sudo)


if __name__ == "__main__":
    if os.getuid() == 0:  # who may write anywhere, and needs no sudo
        os.setgroups([])
        os.setgid(65534)
        os.setuid(65534)
    unittest.main()
